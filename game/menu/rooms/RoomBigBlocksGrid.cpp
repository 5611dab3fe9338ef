/*
 * Builds the row of room cards for a number of players and a game, and chooses which of them is in
 * the middle. Enabling leads to Open, which fills the row from the rooms that the server has told;
 * if there are none, a coroutine keeps asking, and Refresh opens the row once they have come. A
 * wish set by SetScrollToRoom is used up by the next opening, and without one BestRoom decides.
 * Choosing a room needs a row that is not empty and is sorted by wager.
 */
#include "game/menu/rooms/RoomBigBlocksGrid.h"

#include "engine/ui/Rows.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChooseRoomData.h"
#include "game/data/rooms/RoomPromotionInfo.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/net/NetworkService.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <array>

namespace {

constexpr float secondsBetweenQuestions = 1;

// Draw and Block have no tables there.
constexpr std::array onlyAllFives = {SceneType::UnderTheSea, SceneType::ArabianNight,
                                     SceneType::MonteCarloRetreat, SceneType::VipClub};

bool IsKnown(const RoomFromServerData& room) {
    // Rooms without a theme of their name are dropped before TypeOf is asked about them.
    return std::ranges::find(RoomThemes::All(), room.name, &RoomTheme::name) != RoomThemes::All().end();
}

}

void RoomBigBlocksGrid::Fields(FieldList& f) {
    BigBlocksGrid::Fields(f);
    f("card", card);
}

::WindowType RoomBigBlocksGrid::WindowType() const {
    return playerCount == 2 ? ::WindowType::RoomScrollTwo : ::WindowType::RoomScrollFour;
}

void RoomBigBlocksGrid::Created() {
    Services::Get<IDataService>()->RoomsCollection().OnUpdate.Add(this, &RoomBigBlocksGrid::Refresh);
}

void RoomBigBlocksGrid::Filter(const Callback<const ChooseRoomData&>& newOnSelect) {
    onSelect = newOnSelect;
}

void RoomBigBlocksGrid::SetSelectedRoom(const RoomData& data) {
    // There are rows for two and for four only: a room for 3 players belongs to the one for 4.
    playerCount = data.PlayersMax() > 2 ? 4 : 2;
}

void RoomBigBlocksGrid::SetScrollToRoom(const RoomPromotionInfo& wanted, DominoMatchType newGame) {
    onSelect = {};
    playerCount = wanted.playerCount;
    showAtOpenNextTime = wanted.sceneType;
    game = newGame;
    startMatchImmediately = false;
    // If the row is closed, the wish waits for Enabled.
    if (IsActive()) Open();
}

// --- Opening

void RoomBigBlocksGrid::Enabled() {
    BigBlocksGrid::Enabled();
    Open();
}

// Who has turned back does not want to play there any more.
void RoomBigBlocksGrid::Disabled() {
    BigBlocksGrid::Disabled();
    startMatchImmediately = false;
}

void RoomBigBlocksGrid::Open() {
    SetupRoomBlocks();
    if (Blocks().empty()) {
        Start(AskForRooms());
        return;
    }
    OpenWhereWanted();
}

void RoomBigBlocksGrid::OpenWhereWanted() {
    // Taken out as it is read, so that the next opening goes to BestRoom and not here again.
    const std::optional<SceneType> wanted = std::exchange(showAtOpenNextTime, {});
    OpenAt(wanted ? IndexOf(*wanted) : BestRoom());
    // The exchange stands first in the condition, so the flag is cleared even when no room was
    // wanted.
    if (std::exchange(startMatchImmediately, false) && wanted) StartMatchIn(*wanted);
}

// It need not be among those that are shown. In any other room the player would pay for what he has not
// chosen.
void RoomBigBlocksGrid::StartMatchIn(SceneType type) {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const std::vector<RoomFromServerData>& rooms = dataService->RoomsCollection().CurrentRoomFromServerData();
    const auto room = std::ranges::find_if(rooms, [=](const RoomFromServerData& each) {
        return !each.isTournament && IsKnown(each) && RoomThemes::TypeOf(each.name) == type;
    });
    if (room == rooms.end()) return;
    // IndexOf gives 0 for a room without a card, so the one in the middle can be another than the
    // wanted one. Its card may start the match only if the types agree.
    if (CurrentRoom()->Theme().type == type) return CurrentRoom()->StartMatchImmediately();
    if (!dataService->User().CheckMoney(CurrencyType::DominoChips, room->wager))
        return OfferChipsForRoom(room->wager);
    MainManager::StartMatch(MatchStartConfig::RecommendedRoom(*room));
}

void RoomBigBlocksGrid::OpenAt(int index) {
    // The row must have a card by now, since CurrentRoom is read right after.
    SetScrollToElement(std::max(index, 0));
    CurrentRoom()->SetAsChosenRoom();
    Start(HideLoading());
}

Routine RoomBigBlocksGrid::HideLoading() {
    // Without a RoomLoader there is nothing to wait for.
    co_await While([] { return RoomLoader::I && !RoomLoader::I->IsLoaded(); });
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
}

// The player can leave meanwhile.
Routine RoomBigBlocksGrid::AskForRooms() {
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    // The answer does not come back here: it reaches Refresh through OnUpdate, which fills the row
    // and so ends the loop.
    while (Blocks().empty()) {
        Services::Get<NetworkService>()->GetRooms();
        co_await Seconds(secondsBetweenQuestions);
    }
}

// --- The row

std::vector<RoomFromServerData> RoomBigBlocksGrid::OfferedRooms() const {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const bool hasLess =
        game != DominoMatchType::AllFive && PW1930_AbTestCondition(dataService->RemoteConfig()).Condition();
    std::vector<RoomFromServerData> rooms;
    for (const RoomFromServerData& room : dataService->RoomsCollection().CurrentRoomFromServerData()) {
        if (room.isTournament || !IsKnown(room)) continue;
        const SceneType type = RoomThemes::TypeOf(room.name);
        const bool isLeftOut = hasLess && std::ranges::find(onlyAllFives, type) != onlyAllFives.end();
        // ZezedaRirav is left out for everyone, the rooms of onlyAllFives only where hasLess
        // holds.
        if (type != SceneType::ZezedaRirav && !isLeftOut) rooms.push_back(room);
    }
    // BestRoom stops at the first wager that is too high and so depends on this order. Equal
    // wagers stay as the server sent them.
    std::ranges::stable_sort(rooms, {}, &RoomFromServerData::wager);
    return rooms;
}

void RoomBigBlocksGrid::SetupRoomBlocks() {
    // The number of players has to be set first, as OfferedRooms reads the collection's current
    // rooms.
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(playerCount);
    ShowRows(OfferedRooms(), *card, [&](SceneObject& shown, const RoomFromServerData& room) {
        const Ref<RoomBlockParameters> block = shown.Get<RoomBlockParameters>();
        block->onSelect = onSelect;
        block->SetRoomData(room, game);
    });
    Init();
}

// The server has told its rooms anew. With more or fewer of them, the one in the middle has another place.
void RoomBigBlocksGrid::Refresh() {
    // Updates arrive while the row is closed too; Enabled builds it anew in any case.
    if (!IsActive()) return;
    const std::size_t before = Blocks().size();
    // Has to be read before SetupRoomBlocks builds the row anew.
    const std::optional<SceneType> seen =
        before > 0 ? std::optional(CurrentRoom()->Theme().type) : std::nullopt;
    SetupRoomBlocks();
    // From 5 rooms to 5 the scroll stays as it is; from 5 to 6 it goes back to the room seen
    // before. A row that was empty opens as Open would have done it.
    if (Blocks().empty() || Blocks().size() == before) return;
    if (seen) {
        SetScrollToElement(IndexOf(*seen));
    } else {
        OpenWhereWanted();
    }
}

// --- Where it opens

Ref<RoomBlockParameters> RoomBigBlocksGrid::RoomAt(std::size_t index) const {
    return Blocks()[index]->Object().Get<RoomBlockParameters>();
}

Ref<RoomBlockParameters> RoomBigBlocksGrid::CurrentRoom() const {
    return CurrentCenteredElement()->Object().Get<RoomBlockParameters>();
}

int RoomBigBlocksGrid::IndexOf(SceneType type) const {
    for (std::size_t i = 0; i < Blocks().size(); ++i) {
        if (RoomAt(i)->Theme().type == type) return static_cast<int>(i);
    }
    // A missing room looks like the first card. Where the difference matters, the type has to be
    // compared, as StartMatchIn does.
    return 0;
}

// For a newcomer the first one, later the last one that he has the chips and the level for.
int RoomBigBlocksGrid::BestRoom() const {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const RemoteConfigData& config = dataService->RemoteConfig();
    // With a limit of 3, three games still lead here, and the fourth leads on.
    if (dataService->User().gamesAmount.total <= config.TotalGamesMoveToFirstRoom)
        return IndexOf(SceneType::ZozudoRuvizi);
    const bool needsLevel = PW1916_AbTestCondition(config).Condition();
    int best = 0;
    for (std::size_t i = 0; i < Blocks().size(); ++i) {
        const Ref<RoomBlockParameters> room = RoomAt(i);
        const int level = PW1916_LevelEarnedCondition::GetLevelBySceneType(room->Theme().type);
        const bool isOpen = !needsLevel || level <= dataService->Player().Level();
        // The first room that is closed or too dear ends the search. With wagers of 100, 500 and
        // 2000, and chips enough for the second but not the third, best is 1; if even the first
        // fails, it stays 0.
        if (!isOpen || !dataService->User().CheckMoney(CurrencyType::DominoChips, room->Room().wager)) break;
        best = static_cast<int>(i);
    }
    // A best room that costs nothing gives way to ZozudoRuvizi. The row must not be empty here,
    // since index 0 is read even if no room was open.
    return RoomAt(static_cast<std::size_t>(best))->Room().wager == 0 ? IndexOf(SceneType::ZozudoRuvizi)
                                                                     : best;
}
