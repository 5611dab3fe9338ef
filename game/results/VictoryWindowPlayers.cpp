#include "game/results/VictoryWindowPlayers.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/match/Level.h"
#include "game/results/MatchResultPlayerView.h"
#include "game/table/MatchData.h"
#include "game/ui/texts/LocalizationService.h"

#include <span>

void VictoryWindowPlayers::Fields(FieldList& f) {
    f("first", first);
    f("second", second);
    f("title", title);
    f("lines", lines);
    f("confetti", confetti);
    f("stars", stars);
    f.Action("PlayAgain", &VictoryWindowPlayers::PlayAgain);
    f.Action("Leave", &VictoryWindowPlayers::Leave);
}

void VictoryWindowPlayers::Setup(const std::vector<SimplePlayerInfo>& players) {
    IDataService& data = *Services::Get<IDataService>();
    const bool hasWon = Level::I->HasPlayerWon();
    const LocalizationService& texts = *LocalizationService::I;
    const SimplePlayerInfo& winner = players.front();
    title->text = hasWon ? texts.GetString("label_you_win")
                         : texts.GetString("label_someone_wins",
                                           PlayerData::FullName(winner.FirstName(), winner.lastName));
    confetti->SetActive(hasWon);
    for (const Ref<SceneObject>& some : stars) some->SetActive(hasWon);
    for (const Ref<Panel>& line : lines) {
        if (!hasWon) line->style.top = line->style.bottom = Color::Named("plateLine");
    }

    const std::string& own = data.Match().MyPlayerInfo().Id;
    const auto show = [&](SceneObject& row, const SimplePlayerInfo& player) {
        row.Get<MatchResultPlayerView>()->Setup(player, player.Id == own, player.Id == winner.Id);
    };
    const std::span all(players);
    const std::size_t half = (players.size() + 1) / 2;
    ShowRows(all.first(half), *first, show);
    ShowRows(all.subspan(half), *second, show);
}

void VictoryWindowPlayers::PlayAgain() {
    Level::I->InitPlayAgain(false);
}

void VictoryWindowPlayers::Leave() {
    MainManager::I->LocalLoadMainMenu();
}
