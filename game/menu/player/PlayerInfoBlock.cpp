/*
 * Shows the player's name and balances, and opens the store at the page of the balance that was
 * pressed. Updates of the player and of the profile come down to ShowValues, which reads
 * everything anew from the data service, while a new level may bring up a dialog. OpenStore can be
 * put off: it hands over a callback that calls it again with the same page.
 */
#include "game/menu/player/PlayerInfoBlock.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/TextUtility.h"

namespace {

constexpr float countSeconds = 0.9f;
constexpr std::uint64_t chipsOfNewPlayer = 250;

// Zero becomes a dash at once, without counting.
void Count(Text& label, std::uint64_t amount, float seconds, bool isShort = false) {
    if (amount == 0) {
        TextUtility::SetText(label, "-");
    } else {
        TextUtility::DoChangeValues(label, amount, seconds, isShort);
    }
}

}

void PlayerInfoBlock::Fields(FieldList& f) {
    f("gbValue", gbValue);
    f("chipsValue", chipsValue);
    f("tokensValue", tokensValue);
    f("nameValue", nameValue);
    f.Action("OpenStoreChips", &PlayerInfoBlock::OpenStoreChips);
    f.Action("OpenStoreGoldBone", &PlayerInfoBlock::OpenStoreGoldBone);
    f.Action("OpenStoreTokens", &PlayerInfoBlock::OpenStoreTokens);
}

void PlayerInfoBlock::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    dataService->Player().OnUpdated.Add(this, &PlayerInfoBlock::TakePlayer);
    networkService->OnProfileInfoUpdate.Add(this, &PlayerInfoBlock::UpdateValues);
    networkService->OnProfileUpdated.Add(this, &PlayerInfoBlock::UpdateValues);
    networkService->OnNewLevel.Add(this, &PlayerInfoBlock::OnNewLevel);
    UpdateValues();
}

// --- What is seen

void PlayerInfoBlock::UpdateValues() {
    ShowValues(countSeconds);
}

void PlayerInfoBlock::ShowValues(float seconds) {
    const UserData& user = dataService->User();
    const PlayerData& player = dataService->Player();
    const int longest = dataService->Settings().GameplayConstants.MaxNameLength;
    if (nameValue)
        nameValue->text =
            PlayerData::FullName(player.firstName, player.lastName, static_cast<std::size_t>(longest));
    Count(*gbValue, static_cast<std::uint64_t>(user.GoldBonesAmount()), seconds);
    // A newcomer's chips are passed as 0 and so come out as a dash.
    Count(*chipsValue, IsNewPlayer() ? 0 : user.dominoChipsAmount, seconds, true);
    // What follows concerns the tokens alone. A line for another balance has to stand above, or it
    // is skipped where this label is missing.
    if (!tokensValue) return;
    // The free token counts as one more: 2 tokens and a free one make 3. This does not go through
    // Count, so having none is passed on as 0 and not turned into a dash.
    const int tokens = user.TokensAmount() + (user.freeToken ? 1 : 0);
    TextUtility::DoChangeValues(*tokensValue, static_cast<std::uint64_t>(tokens), seconds);
}

// The chips that he starts with are not worth telling before he has been given those of the first match.
bool PlayerInfoBlock::IsNewPlayer() const {
    const UserData& user = dataService->User();
    // All three must hold: one game played, or a balance of 251, is enough for the chips to be
    // shown.
    return !dataService->Tutorial().Tutorial[TutorialType::FirstEnterMainMenuAndGetRewardedChips] &&
           user.gamesAmount.total == 0 && user.dominoChipsAmount == chipsOfNewPlayer;
}

// The menu may have told of it meanwhile, or a match has begun, after which it does.
void PlayerInfoBlock::OnNewLevel() {
    if (Level::I || !networkService->HasLevelGift()) return;
    const int level = dataService->Player().Level();
    DialogManager::Instance->ShowLevelDialog(LevelInfo::I->GetData(level).Name, level);
}

// --- To the store

void PlayerInfoBlock::OpenStore(StorePageType page) {
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    if (!menu || Situation::PresentState() == GameState::TournamentsLobby) return;
    menu->menuHistory->NullCurrentTab();
    DialogManager& dialogs = *DialogManager::Instance;
    // Has to come before the dialog about the connection, which would otherwise be closed with the
    // rest.
    dialogs.CloseAllOpenDialogs();
    if (Situation::LostConnectionMain()) return dialogs.ShowNoInternetDialog();
    // On true this call ends here. The callback starts from the top, so all the checks are made
    // again.
    if (menu->AskToLeaveMiniGame({this, [=, this] { OpenStore(page); }})) return;
    menu->info->OpenStore(page, WindowType::None);
}
