// The dialogs that show more than a message.

#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/net/NetworkService.h"
#include "game/results/LeaverRewardDialog.h"
#include "game/results/LostStake.h"
#include "game/results/opinion/RateUsDialog.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/Services.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "game/table/MatchData.h"
#include "game/tutorial/GameplayTutorialDialog.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/ui/VectorUtility.h"
#include "game/ui/dialogs/DialogsData.h"
#include "game/ui/dialogs/NewRingDialog.h"
#include "game/ui/dialogs/OpenDialog.h"
#include "game/ui/dialogs/SpecialDialogs.h"
#include "game/ui/dialogs/UniversalLevelDialog.h"
#include "game/ui/dialogs/ZezedaRiravDialog.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/WindowService.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("DialogManager");

constexpr float secondsUntilNext = 0.55f; // dialog, once the last one has gone

// Looks the service up on each call and dereferences the result, so the data service must be
// registered before a dialog here asks for it.
IDataService& Data() {
    return *Services::Get<IDataService>();
}

std::string Localize(std::string_view key) {
    return LocalizationService::I->GetString(key);
}
// The name is for texts that mention someone, as the challenge dialogs do; the others leave it
// empty.
DialogTexts TextsOf(UniversalDialogType type, std::string_view name = {}) {
    return DialogsData::GetDialogContent(type).Localize(name);
}

// --- A new level

// What is told once, and not again.
template<class Condition>
bool IsNews(Condition condition) {
    // The flag is cleared only when both hold. While the condition isn't met yet, the news stays
    // pending for a later level.
    if (!condition.Condition() || !condition.HaveToNotify()) return false;
    condition.SetHaveToNotify(false);
    return true;
}

// What has opened with it. False where nothing opens with levels: there is nothing more to tell then.
bool AddUnlocked(LevelNews& news) {
    IDataService& data = Data();
    const PW1930_EarnedNeededLevelCondition drawBlock(data.Player(), data.RemoteConfig());
    // Needs the test group, the level, and that it hasn't been shown yet; SetShowed below settles
    // the last one.
    news.unlocksDrawBlock = PW1930_AbTestCondition(data.RemoteConfig()).Condition() &&
                            drawBlock.Condition() && drawBlock.HaveToShowUnlockedDrawBlock();
    const bool haveLevelsRooms = PW1916_AbTestCondition(data.RemoteConfig()).Condition();
    // The room is looked up only after the condition has confirmed that this level has one.
    // Otherwise news.room stays as it was, and the function can still return true.
    if (haveLevelsRooms && PW1916_LevelEarnedCondition().Condition(news.levelNumber)) {
        const SceneType room = PW1916_LevelEarnedCondition::GetSceneTypeByLevel(news.levelNumber);
        news.room = RoomLoader::I->GetRoomNameBySceneType(room);
    }
    // Leaves before the IsNews calls, so a player for whom nothing opens with levels doesn't use
    // up those notifications.
    if (!haveLevelsRooms && !news.unlocksDrawBlock) return false;
    if (news.unlocksDrawBlock) drawBlock.SetShowed();
    // The order matters: outside the test group IsNews isn't reached, and its notification is
    // kept.
    news.unlocksMissions = PW1954_AbTestCondition(data.RemoteConfig()).Condition() &&
                           IsNews(PW1954_LevelCondition(data.Player()));
    news.unlocksEvents = IsNews(PW2118_LevelCondition(data.Player()));
    return true;
}

// Once the dialog has gone, what a live event has added flies to the balances, one after the other.
Routine ShowEventRewards() {
    IDataService& data = Data();
    const PW2118_HasCollectedCondition collected;
    // Both the level for live events and something collected are needed; otherwise the routine
    // ends without showing anything.
    if (!PW2118_LevelCondition(data.Player()).Condition() || !collected.Condition()) co_return;
    const Ref<WindowService> windows = Services::Get<WindowService>();
    const int chips = collected.GetAdditionalCollectionValue();

    // The window service gets this result and completes it when the view closes, which lets the
    // routine go on to the balances.
    const AsyncResult<> isClosed;
    windows->ShowEarnedLiveOpsView(collected.GetType(), collected.GetMainCollectionValue(), chips, isClosed);
    co_await isClosed;
    const int goldBones = data.Settings().GameplayConstants.GoldBoneAmountForNewLevel;
    // Gold bones come first and chips last. Each round waits for its own hasFlown, so the second
    // flight can't start during the first.
    for (const auto& [type, amount] : {std::pair(StoreBuyableItem::GoldBones, goldBones),
                                       std::pair(StoreBuyableItem::DominoChips, chips)}) {
        const AsyncResult<> hasFlown;
        windows->ShowFlyingCurrencyView(
            {.type = type, .amount = amount, .position = VectorUtility::CalculateTargetPosition(type)},
            hasFlown);
        // Reset once the chips are on their way and before the wait, so a routine stopped during
        // the flight doesn't leave the same collection to be shown again. The amount was read into
        // chips beforehand.
        if (type == StoreBuyableItem::DominoChips) collected.Reset();
        co_await hasFlown;
    }
}

}

// --- What was won

void DialogManager::ShowLevelDialog(const std::string& levelName, int level) {
    // Checked before the gift is claimed, so a second call while the dialog is open claims
    // nothing.
    if (DialogOfTypeExist(Type::NewLevel)) return;
    const NetworkService::LevelGift gift = Services::Get<NetworkService>()->ClaimLevelGift();
    LevelNews news{
        .levelName = levelName, .levelNumber = level, .goldBones = gift.goldBones, .dominoChips = gift.chips};
    // Puts the gift's chips into the event's collection, from which ShowEventRewards later reads
    // them as the additional value.
    if (PW2118_LevelCondition(Data().Player()).Condition())
        PW2118_HasCollectedCondition().CollectAdditional(news.dominoChips);
    // Stands between two steps on purpose. The gift above is claimed even if a more important
    // dialog keeps this one from showing, while AddUnlocked below, which marks news as told, runs
    // only when the player is about to see it.
    if (highPriorityDialogShowing) return;

    const bool opensThings = AddUnlocked(news);
    // The lambda holds news and opensThings by reference, so it relies on Open running it before
    // this method returns. The same goes for the other dialogs here that capture by reference.
    Open<UniversalLevelDialog>(Type::NewLevel, [&](UniversalLevelDialog& dialog) {
        DialogTexts texts = TextsOf(Type::NewLevel);
        texts.share = ShareEvent::LeveledUp;
        dialog.Initialize(texts, news);
        // Where nothing opens with levels the handler isn't added, and closing the dialog starts
        // no reward flight.
        if (opensThings) dialog.OnDialogHide.Add(this, &DialogManager::OnLevelDialogHidden);
    });
}

void DialogManager::OnLevelDialogHidden() {
    // Runs as a routine of the manager, not of the dialog, which is on its way out by now.
    Start(ShowEventRewards());
}

// Behind what the menu shows already.
void DialogManager::ShowNewRingDialog(Action press) {
    if (highPriorityDialogShowing || DialogOfTypeExist(Type::NewRing)) return;
    const Ref<NewRingDialog> dialog = Open<NewRingDialog>(Type::NewRing, [&](NewRingDialog& dialog) {
        DialogTexts texts = TextsOf(Type::NewRing);
        texts.share = ShareEvent::UnlockedRing;
        dialog.Initialize(Data().Settings().OldUiFlow.WonRingId, texts);
        dialog.OnButtonPress = press;
    });
    // Open can return an empty Ref, and the steps below need the dialog's object.
    if (!dialog) return;
    // Index 0 puts the dialog behind its siblings. The backdrop has to be placed again afterwards,
    // because its position depends on that order.
    dialog->Object().SetIndex(0);
    UpdatePositionOfBack();
}

void DialogManager::ShowDeepLinkBonusRewardDialog(const std::string& title, const std::string& message,
                                                  Action press) {
    if (!MayOpen(Type::DeepLinkBonusReward)) return;
    Open<RewardBonusDialog>(Type::DeepLinkBonusReward, [&](RewardBonusDialog& dialog) {
        // Header and message are passed on just as the caller gave them; only the button's text is
        // looked up by key here.
        dialog.Initialize({.header = title, .message = message, .yes = Localize("button_bonus_ok")});
        dialog.OnButtonPress = press;
    });
}

// The player puts on himself what he has bought to wear.
void DialogManager::ShowSuccessfulPurchase(StoreBuyableItem bought) {
    // During the search for a match and on the victory screen the confirmation is dropped, not put
    // off. The purchase itself doesn't depend on this method.
    const GameState state = Situation::PresentState();
    const bool isBusy = state == GameState::MatchMaking || state == GameState::Victory;
    if (highPriorityDialogShowing || isBusy) return;
    Open<BuyDialogBehavior>(Type::Collect, [=](BuyDialogBehavior& dialog) {
        DialogTexts texts = TextsOf(Type::Collect);
        // Avatars and bone skins get a message of their own; other goods keep the text of the
        // Collect type.
        const bool isWorn = bought == StoreBuyableItem::Avatar || bought == StoreBuyableItem::BoneSkin;
        if (isWorn) texts.message = Localize("menu_store_buy_item_message_worn");
        dialog.Initialize(texts);
    });
}

// --- Matches

void DialogManager::ShowMatchLeaveDialog(Action yes, Action no, Action reward) {
    if (!MayOpen(Type::MatchLeave)) return;
    Open<LeaverRewardDialog>(Type::MatchLeave, [&](LeaverRewardDialog& dialog) {
        DialogTexts texts = TextsOf(Type::MatchLeave);
        // Without a reward action there is nothing to offer, so the dialog gets 0 chips and
        // LostStake isn't asked.
        const int chips = reward ? LostStake::ChipsForLeaver(Data()) : 0;
        // The first case that fits decides the message. With a stake of 0 the first text is used
        // even during a search. With a stake, a search comes before the reward text, so 50 chips
        // for the leaver change the message only outside matchmaking. If no case fits, the text of
        // MatchLeave stays.
        if (LostStake::Chips(Data()) == 0) {
            texts.message = Localize("label_another_match_any_time");
        } else if (Situation::PresentState() == GameState::MatchMaking) {
            texts.message = Localize("menu_dialog_leave_search_message");
        } else if (chips > 0) {
            texts.message = TextsOf(Type::MatchLeaveReward).message;
        }
        // The chips are passed on whichever message was chosen.
        dialog.Initialize(texts, chips);
        // Focus lies on No, so confirming without a choice keeps the player in the match.
        dialog.SetFocus(UniversalYesNoDialog::Focus::No);
        dialog.SetAnswers(yes, no);
        dialog.OnRewardPressed = reward;
    });
}

Ref<UniversalYesNoDialog> DialogManager::ShowChallengeFriendDialog(const ChallengeData& challenge, Action yes,
                                                                   Action no) {
    // Returns what Open gives, so that the caller can keep hold of the invitation. This may be
    // empty, as ShowNewRingDialog allows for. The dialog goes under the general Message type,
    // having none of its own.
    return Open<ChallengeFriendDialog>(Type::Message, [&](ChallengeFriendDialog& dialog) {
        const std::string header = LocalizationService::I->GetString("menu_dialog_challenge_invite_header",
                                                                     challenge.challengerName);
        // No message is set: besides the header and buttons, the dialog gets the challenge itself
        // to show.
        dialog.Initialize({.header = header,
                           .yes = Localize("menu_dialog_rematch_accept"),
                           .no = Localize("menu_dialog_rematch_decline")},
                          challenge);
        dialog.SetAnswers(yes, no);
    });
}

void DialogManager::ShowChallengeInProgressDialog(const std::string& name, Action press) {
    const Type type = Type::ChallengeInProgressDialog;
    if (!MayOpen(type)) return;
    Open<ChallengeInProgressDialog>(type, [&](ChallengeInProgressDialog& dialog) {
        dialog.Initialize(TextsOf(type, name));
        dialog.OnButtonPress = press;
    });
}

void DialogManager::ShowChallengeStartDialog(const std::string& name) {
    if (highPriorityDialogShowing) return;
    Open<ChallengeStartDialog>(Type::ChallengeStart, [&](ChallengeStartDialog& dialog) {
        // The scene's name comes from the present room data, which must already describe the
        // challenge's room when this is called.
        dialog.Initialize(TextsOf(Type::ChallengeStart, name), Data().Room().sceneName, name);
    });
}

// --- The first match, and how to play

void DialogManager::ShowTutorialDialogStart() {
    // Opened without a setup step and without asking whether a more important dialog is showing,
    // unlike the tutorial further down.
    Open<TutorialDialog_Start>(Type::StartTutorialGame);
}

void DialogManager::ShowTutorialDialogEnd() {
    Open<TutorialDialog_End>(Type::EndTutorialGame);
}

void DialogManager::ShowTutorialDialogSkippedAfterFirstEnter(Action after) {
    logger.Info("TutorialDialogSkippedAfterFirstEnter");
    using Dialog = TutorialDialogSkippedAfterFirstEnter;
    // Made directly and not through Open, so no dialog type is given for it. Its two fields are
    // set in the setup function, as other dialogs do in theirs.
    Make<Dialog>([&](Dialog& dialog) {
        dialog.isAwaited = true;
        dialog.OnButtonPress = after;
    });
}

void DialogManager::ShowGamePlayTutorial() {
    if (highPriorityDialogShowing) return;
    // Comes after the check, so a tutorial that isn't shown leaves the menu's history as it was.
    MenuHistory::SwitchWindow(WindowType::TutorialStatic);
    Open<GameplayTutorialDialog>(Type::GamePlayTutorial,
                                 [](GameplayTutorialDialog& dialog) { dialog.Initialize(); });
}

void DialogManager::ShowGamePlayTutorialFirstEnter() {
    ShowGamePlayTutorial();
}

// --- Accounts and the game itself

void DialogManager::ShowFacebookLoginDialog(Action connect, Action close) {
    if (highPriorityDialogShowing || DialogOfTypeExist(Type::FacebookLogin)) return;
    Open<FacebookLogInDialog>(Type::FacebookLogin, [&](FacebookLogInDialog& dialog) {
        DialogTexts texts = TextsOf(Type::FacebookLogin);
        // Replaces the button texts that belong to the type, while header and message stay. The
        // text for no is shared with the challenge invitation.
        texts.yes = Localize("label_sign_in");
        texts.no = Localize("menu_dialog_rematch_decline");
        dialog.Initialize(texts);
        dialog.SetAnswers(connect, close);
    });
}

// The player is asked twice.
void DialogManager::ShowAccountDeleting() {
    // Yes deletes nothing yet: it only schedules the second question. With 0.55 s before that
    // question and 0.55 s after its yes, at least 1.1 s pass between the first yes and the
    // request. An empty action for no ends it there.
    Ask(Type::DeleteAccount,
        {this, [this] { CallLater(secondsUntilNext, &DialogManager::AskToDeleteAgain); }}, {});
}

void DialogManager::AskToDeleteAgain() {
    // Gives its texts itself, because those stored for DeleteAccount belong to the first question,
    // which has the same type.
    Open<UniversalYesNoDialog>(Type::DeleteAccount, [this](UniversalYesNoDialog& dialog) {
        dialog.Initialize({.header = Localize("account_delete_again_header"),
                           .message = Localize("account_delete_again_message"),
                           .yes = Localize("account_delete_again_yes"),
                           .no = Localize("menu_dialog_accountdelete_message_no")});
        // An unconsidered confirmation should fall on No here, as this is the last question before
        // the request goes out.
        dialog.SetFocus(UniversalYesNoDialog::Focus::No);
        dialog.SetAnswers({this, [this] { CallLater(secondsUntilNext, &DialogManager::DeleteAccount); }}, {});
    });
}

void DialogManager::DeleteAccount() {
    const Ref<MainManager> hub = MainManager::I;
    // Takes hub by value, since the answer can arrive after this method has returned and its
    // locals are gone.
    const auto tell = [this, hub](bool isDeleted) {
        if (isDeleted) {
            // MainManager::DeleteAccount is handed to the message as its action and isn't called
            // here, so the player is told first. The texts go in as keys, not localized.
            ShowNotificationMessageDialog("account_deleted_header", "account_deleted_message",
                                          "menu_dialog_close", {hub.Get(), &MainManager::DeleteAccount});
        } else if (hub->LostConnectionMain()) {
            ShowNoInternetDialog();
        }
    };
    hub->TryDeleteAccount({this, tell});
}

void DialogManager::ShowRateUsDialog(Action voteSuccess, Action voteFailed) {
    // Only a second copy is held back; a more important dialog isn't asked about here.
    if (DialogOfTypeExist(Type::RateUsDialog)) return;
    Open<RateUsDialog>(Type::RateUsDialog,
                       [&](RateUsDialog& dialog) { dialog.Initialize(voteSuccess, voteFailed); });
}

void DialogManager::ShowGratitudeRateUsDialog() {
    const Type type = Type::GratitudeRateUsDialog;
    if (DialogOfTypeExist(type)) return;
    Open<GratitudeRateUsDialog>(type,
                                [&](GratitudeRateUsDialog& dialog) { dialog.Initialize(TextsOf(type)); });
}

void DialogManager::TryShowZezedaRiravPushDialog(const Callback<int>& play, Action close) {
    // Outside the main menu's scroll the method leaves before touching the promotion, so it is
    // still there for a later try.
    if (!MenuHistory::IsInMainMenuScroll()) return;
    // Cleared before the check for an open dialog, so a repeated call uses up the promotion even
    // though it shows nothing new.
    Data().Promotions().PromotedRoomInfo.reset();
    if (DialogOfTypeExist(Type::ZezedaRiravPush)) return;
    // Holds its own copy of play, because the button is pressed long after this method has
    // returned. The caller's action runs first, then the All Five card opens the rooms with the
    // same player count. If there is no such card, only the caller's action runs.
    const auto goThere = [play](int playerCount) {
        play(playerCount);
        if (const Ref<MainMenuButtonScript> card = MainMenuButtonScript::Of(DominoMatchType::AllFive))
            card->OpenRoomsAndStartMatchImmediately(playerCount, SceneType::ZezedaRirav);
    };
    Open<ZezedaRiravPushDialog>(Type::ZezedaRiravPush, [&](ZezedaRiravPushDialog& dialog) {
        dialog.OnPlayPressed = {this, goThere};
        dialog.OnClosePressed = close;
    });
}

void DialogManager::ShowZezedaRiravInterstitialDialog(Action play, Action close) {
    if (DialogOfTypeExist(Type::ZezedaRiravInterstitial)) return;
    using Dialog = ZezedaRiravInterstitialDialog;
    Open<Dialog>(Type::ZezedaRiravInterstitial, [&](Dialog& dialog) {
        // Goes in unwrapped: unlike the push dialog above, nothing here opens a room, so the
        // caller's action has to do whatever play means.
        dialog.OnPlayPressed = play;
        dialog.OnClosePressed = close;
    });
}

void DialogManager::ShowUniversalImageDialog(const std::string& header, const std::string& message,
                                             std::string_view picture, Type type) {
    if (highPriorityDialogShowing) return;
    // The caller picks the type, so one layout serves several dialogs. Whether one of that type is
    // already open isn't checked here.
    Open<UniversalImageDialog>(type, [&](UniversalImageDialog& dialog) {
        dialog.Initialize({.header = header, .message = message});
        dialog.SetPicture(picture);
    });
}
