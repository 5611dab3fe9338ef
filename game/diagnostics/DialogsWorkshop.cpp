/*
 * Fills a list with one row for each dialog and window, and opens the one whose row is pressed.
 * The tables of entries pair a name with a function that first writes sample data where the view
 * needs it, and then asks the dialog manager, the window service or a template for the view.
 * Created makes sure that services and a dialog manager exist, Started builds the rows after that,
 * and a press runs Entry::Open, which sets the game state before it calls the function. Entries
 * share the data service and the menu history, so what one of them writes there is still there for
 * the next.
 */
#include "game/diagnostics/DialogsWorkshop.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "engine/ui/Window.h"
#include "game/basics/SecretValues.h"
#include "game/core/WindowServices.h"
#include "game/data/DataService.h"
#include "game/data/GeneralData.h"
#include "game/data/MiniGamesData.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/Reward.h"
#include "game/data/goods/StoreData.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/profile/AvatarInfo.h"
#include "game/rewards/EffectManager.h"
#include "game/services/Services.h"
#include "game/store/offers/NewRoomsOfferBanner.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/store/offers/NextRoomView.h"
#include "game/store/upsells/GetFreeChipsNewDialogCrazyDealController.h"
#include "game/store/upsells/LowChips.h"
#include "game/store/upsells/UpsellManager.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"
#include "game/ui/windows/WindowService.h"

namespace {

using Type = UniversalDialogType;

// ChooseLanguage uses its index on this list, so another order here changes which language a
// choice sets.
constexpr std::array languages = {"en-US", "pt-BR", "es-ES", "es-MX"};
// A constant of the namespace, so the lambdas in the tables can use it without a capture. With a
// capture they would no longer convert to the plain function pointer in Entry.
constexpr std::string_view friendsName = "Marisol V.";

// Looks the service up anew at each call and dereferences it unchecked, so it may only be called
// once Created has made sure that there is one.
IDataService& Data() {
    return *Services::Get<IDataService>();
}

// Used twice: the ChallengeFriend entry passes it to its dialog, and Started stores it as the
// current challenge. So both tell of the same friend and the same stake.
ChallengeData SampleChallenge() {
    ChallengeData challenge;
    challenge.name = "Hawaii";
    challenge.challengerId = "marisol";
    challenge.challengerName = friendsName;
    challenge.avatarId = "flower";
    challenge.wager = 2500;
    challenge.winPoints = 100;
    challenge.prizeMultiplier = 2375;
    challenge.ring = {.id = "hawaii", .gamesTotal = 15, .gamesWon = 7};
    return challenge;
}

// What a level opens is told once. So it is forgotten here.
void ShowLevel(DialogManager& dialogs, bool opensEverything) {
    PlayerData& player = Data().Player();
    // The order matters: the old level is saved while the level is 14, and only then does it rise
    // to 15. Saved after the second SetLevel, the old level would be 15 too, and there would be no
    // step up to show.
    player.SetLevel(14);
    player.SaveOldLevel();
    player.SetLevel(15);
    Data().RemoteConfig().LevelUnlockThemesFlow = "b";
    Data().RemoteConfig().DailyMissionsFlow = "b";
    // Forgotten in both variants, unlike the unlock below, which depends on opensEverything.
    SecretValues("PW1916_LevelEarnedCondition").Remove("PrivateJet");
    SecretValues drawBlock("PW1930_EarnedNeededLevelCondition");
    // A kept true stands for news that was already told. So LevelWithNews removes it and the
    // dialog can tell it again, while Level sets it and the dialog leaves it out.
    if (opensEverything) {
        drawBlock.Remove("unlock");
    } else {
        drawBlock.Keep("unlock", true);
    }
    // Both conditions are made for this one call, after the player has reached level 15, so they
    // are built from the new level and not from 14.
    PW1954_LevelCondition(player).SetHaveToNotify(opensEverything);
    PW2118_LevelCondition(player).SetHaveToNotify(opensEverything);
    Services::Get<NetworkService>()->EarnLevelGift();
    dialogs.ShowLevelDialog("level_name_regular", 15);
}

// With a stake, of which a video brings a part back.
void ShowMatchLeave(DialogManager& dialogs) {
    // The stake is not an argument of the dialog. It comes from the match, which therefore has to
    // begin with this room, at 2500 chips for two players, before the dialog opens.
    const RoomFromServerData room{._id = "hawaii", .name = "Hawaii", .wager = 2500, .neededPlayersAmount = 2};
    MatchStartConfig::Room(room, DominoMatchType::AllFive).Begin(Data());
    dialogs.ShowMatchLeaveDialog({}, {}, [] {});
}

// With 0 chips the offer comes without a pack, with 25000 it has one. These are the entries
// NewRoomsOffer and NewRoomsWithPack.
void ShowNewRooms(DialogManager& dialogs, int chips) {
    // Taken by reference, because the amount has to change in the shared list itself. It stays
    // there after the dialog has closed, which is why the entry without a pack has to write its 0
    // as well.
    for (UpsellScreen& upsell : UpsellScreenManager::I->upsells) {
        if (upsell.upsellDialogType == Type::NewRoomsOffer) upsell.dominoChipsAmount = chips;
    }
    MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    // The offer is given as JSON text, and before the dialog opens, because the dialog gets no
    // arguments that could name the room.
    NewRoomsOfferManager::SetOffer(R"({"playerCount":2,"sceneType":"Hawaii"})");
    dialogs.ShowNewRoomsOfferDialog();
}

// Where the store has packs for better rooms, a banner hangs beside them.
void ShowRoomBanner(DialogManager&) {
    RoomsCollection& rooms = Data().RoomsCollection();
    // Replaces the whole list for two players with two rooms, the second one dearer than the
    // first: 500 and then 2500. SetPlayerCount below then makes it the current list.
    rooms.RoomFromServerDataTwoPlayers = {{.name = "Sports Bar", .wager = 500},
                                          {.name = "Hawaii", .wager = 2500}};
    rooms.SetPlayerCount(2);
    std::vector<UpsellScreen>& upsells = UpsellScreenManager::I->upsells;
    // Added only if the last one is not of this type yet. So a second press finds the one from the
    // first press and the list does not grow.
    if (upsells.back().upsellType != UpsellType::NextRoom)
        upsells.push_back({.upsellType = UpsellType::NextRoom, .dominoChipsAmount = 25000, .discount = 2});
    // A banner from an earlier press goes first, and at once, so that there are never two of them
    // beside the packs.
    if (const Ref<NewRoomsOfferBanner> old = Scenes::Find<NewRoomsOfferBanner>()) old->Object().DestroyNow();
    // An earlier press has left the menu at RoomScrollTwo. Going back to the main menu first makes
    // the switch at the end a real change of window again.
    MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    // The banner has to exist before the last switch, since that switch is the visit to the rooms
    // that it should notice. The counter is cleared in between, so that this visit counts from the
    // start and not from wherever earlier presses left it.
    Template::Load("menu/NewRoomsOfferBanner")->Create(Scenes::FindObject("Dialogs"));
    Preferences::Remove("bannerShowCounterTwoPlayers"); // it shows at every third visit
    MenuHistory::SwitchWindow(WindowType::RoomScrollTwo);
}

using Dialogs = DialogManager;
using Entry = DialogsWorkshop::Entry;

// --- Connection and server

constexpr std::array connection = {
    Entry{"NoInternet", [](Dialogs& d) { d.ShowNoInternetDialog(); }},
    Entry{"NoInternetRetry", [](Dialogs& d) { d.ShowNoInternetDialogRetry({}, {}); }},
    Entry{"PoorConnection", [](Dialogs& d) { d.ShowPoorConnectionDialog(); }},
    Entry{"ServerError", [](Dialogs& d) { d.ShowServerErrorDialog("{}"); }},
    Entry{"ServerMessage",
          [](Dialogs& d) { d.ShowServerMessageDialog("Tonight the café is open until two."); }},
    Entry{"Error",
          [](Dialogs& d) { d.ShowErrorMessage(LocalizationService::I->GetString("label_friend_offline")); }},
    Entry{"Update", [](Dialogs& d) { d.ShowUpdateDialog({}); }},
    Entry{"Notification",
          [](Dialogs& d) {
              // The empty callback is written with its type, because NotificationWithGift passes a
              // string in the same place. A bare {} would not tell which of the two is meant.
              d.ShowNotificationMessageDialog("welcome_title", "welcome", "button_bonus_ok", Callback<>());
          }},
    Entry{"NotificationWithGift",
          [](Dialogs& d) {
              // The gift travels as JSON text with the number of the item and the amount, here 500
              // of item 4.
              d.ShowNotificationMessageDialog("thanks_title", "thanks", "claim",
                                              std::string(R"({"item":4,"amount":500})"));
          }},
    Entry{"Loading", [](Dialogs& d) { d.ShowLoading({.showText = true}); }},
};

// --- Accounts

constexpr std::array accounts = {
    Entry{"Signout", [](Dialogs& d) { d.ShowSignoutDialog(); }},
    Entry{"OfflineSignIn", [](Dialogs& d) { d.ShowOfflineSignInDialog({}); }},
    Entry{"FacebookEmail", [](Dialogs& d) { d.ShowFacebookEmailPermissionDialog({}); }},
    Entry{"PlayGamesError", [](Dialogs& d) { d.ShowGPGErrorDialog({}); }},
    Entry{"PlayGamesMissing", [](Dialogs& d) { d.ShowNoGPGFoundDialog({}, {}); }},
    Entry{"GameCenterError", [](Dialogs& d) { d.ShowGCErrorDialog({}); }},
    Entry{"AppleError", [](Dialogs& d) { d.ShowAppleSigninErrorDialog(); }},
    Entry{"ProfileLinked", [](Dialogs& d) { d.ShowProfileLinkedDialog({}, {}); }},
    Entry{"Logout", [](Dialogs& d) { d.ShowLogoutDialog({}, {}); }},
    Entry{"GuestDelete", [](Dialogs& d) { d.ShowGuestDeleteDialog({}, {}); }},
    Entry{"AccountDeleting", [](Dialogs& d) { d.ShowAccountDeleting(); }},
    Entry{"FacebookLogin", [](Dialogs& d) { d.ShowFacebookLoginDialog({}, {}); }},
    Entry{"Language", [](Dialogs& d) { d.ShowLanguageSettings(); }},
};

// --- Matches

constexpr std::array matches = {
    Entry{"MissMove", [](Dialogs& d) { d.ShowMissMoveDialog({}); }, GameState::Game},
    Entry{"OversleptTwoTurns", [](Dialogs& d) { d.ShowOversleptTwoTurnsDialog({}, {}); }},
    Entry{"MatchEnded", [](Dialogs& d) { d.ShowMatchEndedDialog({}, {}); }},
    Entry{"OpponentLeft", [](Dialogs& d) { d.ShowOpponentLeftRoomTooEarlyDialog({}); }},
    Entry{"GameFocusLost", [](Dialogs& d) { d.ShowGameFocusLostDialog({}, {}); }, GameState::Game},
    Entry{"PlayerLeft", [](Dialogs& d) { d.ShowPlayerLeftDialog({}, friendsName, {}); }},
    Entry{"Rematch", [](Dialogs& d) { d.ShowRematchDialog({}, friendsName, {}); }},
    Entry{"RematchRejected", [](Dialogs& d) { d.ShowRematchOfferRejected(friendsName, {}, {}); }},
    Entry{"MatchLeave", &ShowMatchLeave, GameState::Game},
    Entry{"TournamentLeaveBefore", [](Dialogs& d) { d.ShowTournamentLeaveBeforeStartDialog({}, {}); },
          GameState::TournamentsLobby},
    Entry{"TournamentLeaveAfter", [](Dialogs& d) { d.ShowTournamentLeaveAfterStartDialog({}, {}); },
          GameState::TournamentsLobby},
};

// --- Matches with friends

constexpr std::array friendsMatches = {
    Entry{"PreChallengeRoom", [](Dialogs& d) { d.ShowPreChallengeRoomDialog(friendsName, {}); }},
    Entry{"ChallengeInProgress",
          [](Dialogs& d) { d.ShowChallengeInProgressDialog(std::string(friendsName), {}); }},
    Entry{"ChallengeFriend", [](Dialogs& d) { d.ShowChallengeFriendDialog(SampleChallenge(), {}, {}); }},
    Entry{"ChallengeStart", [](Dialogs& d) { d.ShowChallengeStartDialog(std::string(friendsName)); }},
    Entry{"RejectedChallenge", [](Dialogs& d) { d.ShowRejectedChallengeDialog(friendsName); }},
    Entry{"RecalledChallenge", [](Dialogs& d) { d.ShowRecalledChallengeDialog(friendsName); }},
};

// --- The first match, and how to play

constexpr std::array lessons = {
    Entry{"TutorialStart", [](Dialogs& d) { d.ShowTutorialDialogStart(); }},
    Entry{"TutorialEnd", [](Dialogs& d) { d.ShowTutorialDialogEnd(); }},
    Entry{"TutorialSkipped", [](Dialogs& d) { d.ShowTutorialDialogSkippedAfterFirstEnter({}); }},
    Entry{"TutorialLeave", [](Dialogs& d) { d.ShowTutorialLeaveDialog({}, {}); }, GameState::Game},
    Entry{"TutorialSkip", [](Dialogs& d) { d.ShowTutorialSkipDialog({}, {}); }},
    Entry{"TutorialPassed", [](Dialogs& d) { d.ShowTutorialPassedDialog({}); }},
    Entry{"GameTutorial", [](Dialogs& d) { d.ShowTutorialDialog({}, {}); }},
    Entry{"GamePlayTutorial", [](Dialogs& d) { d.ShowGamePlayTutorial(); }},
};

// --- What was won

constexpr std::array prizes = {
    Entry{"Level", [](Dialogs& d) { ShowLevel(d, false); }},
    Entry{"LevelWithNews", [](Dialogs& d) { ShowLevel(d, true); }},
    Entry{"NewRing",
          [](Dialogs& d) {
              // The dialog takes no arguments, so the ring has to be in the settings before it
              // opens. It is the same id as that of the ring in SampleChallenge.
              Data().Settings().OldUiFlow.WonRingId = "hawaii";
              d.ShowNewRingDialog();
          }},
    Entry{"BonusReward",
          [](Dialogs& d) {
              // Whole sentences, where the Notification entry passes the keys of its texts.
              d.ShowDeepLinkBonusRewardDialog("Welcome!", "Here are a few chips to start with.", {});
          }},
    Entry{"BonusAlreadyUsed", [](Dialogs& d) { d.ShowDeepLinkBonusAlreadyUsedDialog({}); }},
};

// --- Small games

constexpr std::array smallGames = {
    Entry{"LeaveHiLo", [](Dialogs& d) { d.ShowLeaveFromMiniGamesDialog(MiniGameType::HiLo, {}, {}); }},
    Entry{"LeaveSpinwheel",
          [](Dialogs& d) { d.ShowLeaveFromMiniGamesDialog(MiniGameType::Spinwheel, {}, {}); }},
    Entry{"LeaveScratcher",
          [](Dialogs& d) { d.ShowLeaveFromMiniGamesDialog(MiniGameType::Scratcher, {}, {}); }},
    Entry{"SpinwheelAdsToken", [](Dialogs& d) { d.ShowGetSpinwheelAdsTokenDialog({}, {}); }},
    Entry{"FirstFreeToken", [](Dialogs& d) { d.ShowFirstFreeTokenDialog({}); }},
    Entry{"FreeToken", [](Dialogs& d) { d.ShowFreeTokenDialog(); }},
};

// --- Store and offers

constexpr std::array offers = {
    Entry{"SuccessfulPurchase", [](Dialogs& d) { d.ShowSuccessfulPurchase(StoreBuyableItem::Avatar); }},
    Entry{"Collect", [](Dialogs& d) { d.ShowCollectDialog({}); }},
    Entry{"BuyDominoSkin", [](Dialogs& d) { d.ShowBuyDominoSkinDialog({}, {}); }},
    Entry{"ErrorChangeBoneSkin", [](Dialogs& d) { d.ShowErrorChangeBoneSkinDialog(); }},
    Entry{"UpsellChips", [](Dialogs&) { OfferChips(2500); }},
    Entry{"UpsellGoldBones", [](Dialogs& d) { d.ShowUpsellDialog(Type::UpsellGoldBonesTier1); }},
    Entry{"UpsellTokens", [](Dialogs& d) { d.ShowUpsellDialog(Type::UpsellTokensTier1); }},
    Entry{"NewRoomsOffer", [](Dialogs& d) { ShowNewRooms(d, 0); }},
    Entry{"NewRoomsWithPack", [](Dialogs& d) { ShowNewRooms(d, 25000); }},
    Entry{"StarterBundle", [](Dialogs& d) { d.ShowStarterBundle(Type::StarterBundleTier2, {}); }},
    Entry{"NoAds", [](Dialogs& d) { d.ShowNoAdsDialog({}); }},
    Entry{"NextRoom",
          [](Dialogs& d) {
              // The inner braces make the pack of 25000 chips, and the outer ones join it with the
              // name of the room that it is meant for.
              d.ShowNextRoomDialog({{"chips_25000", 2, 25000}, "Hawaii"}, {}, 1800);
          }},
    Entry{"FreeChips", [](Dialogs& d) { d.ShowFreeChipsDialog(); }},
    Entry{"StoreOffer", [](Dialogs& d) { d.ShowStoreOfferDialog({}); }},
};

// --- The game itself

constexpr std::array game = {
    Entry{"RateUs", [](Dialogs& d) { d.ShowRateUsDialog({}, {}); }},
    Entry{"GratitudeRateUs", [](Dialogs& d) { d.ShowGratitudeRateUsDialog(); }},
    Entry{"ZezedaRiravPush",
          [](Dialogs& d) {
              // This call only tries to show its dialog and may decide against it. Other entries
              // leave the menu elsewhere, as RoomBanner does at RoomScrollTwo, so the main menu is
              // set first.
              MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
              d.TryShowZezedaRiravPushDialog({}, {});
          }},
    Entry{"ZezedaRiravInterstitial", [](Dialogs& d) { d.ShowZezedaRiravInterstitialDialog({}, {}); }},
    Entry{"Image",
          [](Dialogs& d) { d.ShowUniversalImageDialog("Tiles", "A new set.", "icon-tile", Type::Message); }},
};

// Joins the tables above in the order in which the rows appear. The arrays differ in length and so
// in type, and a span is what lets one loop go through them all. A new table has to be named here
// too, or its entries show up nowhere. The windows are left out, because Started adds them itself.
std::vector<Entry> AllDialogs() {
    std::vector<Entry> all;
    for (const std::span<const Entry> some : std::initializer_list<std::span<const Entry>>{
             connection, accounts, matches, friendsMatches, lessons, prizes, smallGames, offers, game})
        all.insert(all.end(), some.begin(), some.end());
    return all;
}

// Meant for the functions and lambdas of this namespace. Inside the members of DialogsWorkshop the
// same name finds the static method with the list of entries instead.
WindowService& Windows() {
    return *Services::Get<WindowService>();
}

// --- Offers that the game does not make: nobody can buy anything here.

void ShowOverAll(std::string_view view) {
    // Puts the view straight under the root of the default window container, past both the dialog
    // manager and the window service. Neither of them knows of it, so closing is up to the view,
    // and each press creates another one.
    Template::Load(view)->Create(&WindowContainer::Default()->Root());
}

void ShowOfferBanner(DialogManager&) {
    // Raised by hand, although nothing about the player has changed, so that whoever listens
    // already takes in the current values before the banner is created.
    Data().Player().OnUpdated.Raise(Data().Player());
    ShowOverAll("shelf/OfferBanner");
}

void ShowStarterPack(DialogManager&) {
    // Both the pack and the main menu are set before the view is created, so that it finds them
    // from its first moment on.
    Data().User().SetStarterPack(1);
    MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    ShowOverAll("menu/StarterPack");
}

void ShowMembership(DialogManager&) {
    // Replaces whatever products the configuration held. Only the month carries a label, so the
    // view can be seen with both kinds of product. The upsell is chosen by this configuration, so
    // it has to be filled before the call below.
    Data().RemoteConfig().StoreProducts = {
        {.productId = "vip_week", .title = "price_week"},
        {.productId = "vip_month", .title = "price_month", .label = "best_offer"},
        {.productId = "vip_year", .title = "price_year"}};
    UpsellManager::Instance->ShowUpsellByRemoteConfig({}, {}, {});
}

void ShowPackOfTheDay(DialogManager&) {
    SceneObject& view = Template::Load("menu/FreeChips")->Create(&WindowContainer::Default()->Root());
    // Found by its path in the template, so renaming either of the two objects there breaks this
    // entry.
    Button& close = *view.Find("window/close")->Get<Button>();
    close.click = {}; // there is no menu to go back to
    // The view gets a Window of its own, because it was created directly and has none to close it.
    // The button then closes just this view.
    close.OnClick.Add(&view.Add<Window>(), &Window::Close);
    // Inactive while its products are set, so that the controller has them when the view becomes
    // active again. The search below gets true because it has to find a controller on an object
    // that is inactive at that moment.
    view.SetActive(false);
    view.GetDown<GetFreeChipsNewDialogCrazyDealController>(true)->products = {
        {"small", 10000}, {"medium", 25000}, {"large", 50000}};
    view.SetActive(true);
}

void ShowPacksOfChips(DialogManager&) {
    std::vector<DominoChipsCurrency> packs(5);
    int amount = 2500;
    // std::exchange hands out the old amount and stores three times as much for the next pack. So
    // the five packs hold 2500, 7500, 22500, 67500 and 202500 chips.
    for (DominoChipsCurrency& pack : packs) pack.dominoChipsAmount = std::exchange(amount, 3 * amount);
    Windows().ShowNeedChipsUpsell(packs);
}

// Shows the result of one round for the first two or for all four of the players below. Tomás is
// the player himself, named as in AddServices. If he has won he gets 25 points and Marisol 0,
// otherwise he gets 0 and Marisol 15, while the other two keep the same numbers in both cases.
void ShowRound(std::size_t players, bool haveBonus, bool isWon) {
    RoundSummaryViewConfig round{
        .Players = {{"Tomás", isWon ? 25 : 0, 70, Picture::Load("portrait-hat")},
                    {"Marisol", isWon ? 0 : 15, 60, Picture::Load("portrait-flower")},
                    {"João Pedro", 5, 35, Picture::Load("portrait-captain"), true},
                    {"Concepción", 0, 85, Picture::Load("portrait-chef")}},
        .HaveBonus = haveBonus,
        .RoundWon = isWon,
        .PointsToWinAmount = 100,
        .RoundNumber = 2,
        .WaitingTime = 7};
    // Cuts the list from its end, so a round for two keeps Tomás and Marisol. More than four would
    // add empty players without a name or a picture.
    round.Players.resize(players);
    Windows().ShowRoundResultView(round);
}

// Two matches have brought the player further, and one mission is done.
void ShowMissions(DialogManager&) {
    // The state before the matches: 2 of 5 rounds played, 0 of 2 matches won and 1200 of 5000
    // chips earned.
    std::vector<Mission> missions = {{MissionType::PlayRound, 2, 5, {250}},
                                     {MissionType::WinMatch, 0, 2, {1000}},
                                     {MissionType::EarnChips, 1200, 5000, {2500}}};
    // Drops the finished state that an earlier press has left. Without this, the values below
    // would count as a step back from it.
    Data().Missions().Reset();
    Data().Missions().SetValues(missions);
    // The same list once more, further on: the rounds go from 2 to 5 and are complete and claimed,
    // the wins from 0 to 1, the chips from 1200 to 3400. Setting the values twice gives the
    // missions an earlier state to compare with, so that the view has progress to show.
    missions[0].progress = 5;
    missions[0].isClaimed = true;
    missions[1].progress = 1;
    missions[2].progress = 3400;
    Data().Missions().SetValues(missions);
    Windows().ShowDailyMissionsView();
}

void ShowTodaysBonus(LiveOpsData::Type type) {
    using namespace std::chrono_literals;
    // The time that is left, given as a duration. The three units add up to one value in seconds,
    // here 18000 + 720 + 40 = 18760.
    Windows().ShowTodayLiveOpsView(type, 5h + 12min + 40s);
}

// These get the dialog manager only because all entries share one signature; they work through the
// window service or a template instead. None of them names a state, so they all open in that of
// the main menu. Their rows follow those of the dialogs, in this order.
constexpr std::array windows = {
    Entry{"PrivacyPolicy", [](Dialogs&) { Windows().ShowPrivacyPolicy(); }},
    Entry{"SubscriptionTerms", [](Dialogs&) { Windows().ShowSubscriptionTerms(); }},
    Entry{"TermsOfServices", [](Dialogs&) { Windows().ShowTermsOfServices(); }},
    Entry{"AllFiveTutorialMenu", [](Dialogs&) { Windows().ShowAllFiveTutorialMenuView(); }},
    Entry{"DrawTutorialMenu", [](Dialogs&) { Windows().ShowDrawTutorialMenuView(); }},
    Entry{"BlockTutorialMenu", [](Dialogs&) { Windows().ShowBlockTutorialMenuView(); }},
    Entry{"NoAdsUpsell", [](Dialogs&) { Windows().ShowNoAdsUpsell(); }},
    Entry{"VipStatusUpsell", [](Dialogs&) { Windows().ShowVipStatusUpsell(); }},
    Entry{"NeedChipsUpsell", &ShowPacksOfChips},
    Entry{"PackOfTheDay", &ShowPackOfTheDay},
    Entry{"RoomBanner", &ShowRoomBanner},
    Entry{"Membership", &ShowMembership},
    Entry{"OfferBanner", &ShowOfferBanner},
    Entry{"StarterPack", &ShowStarterPack},
    Entry{"DiscountOffer", [](Dialogs&) { ShowOverAll("shelf/DiscountOffer"); }},
    Entry{"NoAdsBanner", [](Dialogs&) { Windows().ShowNoAdsBanner(); }},
    Entry{"BeforeInterstitial", [](Dialogs&) { Windows().ShowBeforeFirstInterstitialView({}); }},
    Entry{"AfterInterstitial", [](Dialogs&) { Windows().ShowAfterSecondInterstitialView({}); }},
    Entry{"EarnedXp", [](Dialogs&) { Windows().ShowEarnedXpView("+120 XP"); }},
    Entry{"DailyMissions", &ShowMissions},
    Entry{"TodayLiveOps", [](Dialogs&) { ShowTodaysBonus(LiveOpsData::Type::MatchWin); }},
    Entry{"TodayLiveOpsXp", [](Dialogs&) { ShowTodaysBonus(LiveOpsData::Type::XP); }},
    Entry{"TodayLiveOpsLevel", [](Dialogs&) { ShowTodaysBonus(LiveOpsData::Type::NewLevel); }},
    Entry{"TodayLiveOpsVideo", [](Dialogs&) { ShowTodaysBonus(LiveOpsData::Type::Ad); }},
    Entry{"TodayLiveOpsGames", [](Dialogs&) { ShowTodaysBonus(LiveOpsData::Type::MiniGame); }},
    Entry{"EarnedLiveOps",
          [](Dialogs&) { Windows().ShowEarnedLiveOpsView(LiveOpsData::Type::MatchWin, 2000, 0); }},
    Entry{"EarnedLiveOpsLevel",
          [](Dialogs&) { Windows().ShowEarnedLiveOpsView(LiveOpsData::Type::NewLevel, 3, 4000); }},
    Entry{"FlyingCurrency",
          [](Dialogs&) {
              Windows().ShowFlyingCurrencyView({.type = StoreBuyableItem::DominoChips, .amount = 2000});
          }},
    Entry{"Rewards",
          [](Dialogs&) {
              // Three kinds of reward at once, to see them side by side. They are passed by
              // address and live only until the end of this lambda.
              const RewardItem chips(StoreBuyableItem::DominoChips, 2400);
              const RewardItem bones(StoreBuyableItem::GoldBones, 5);
              const RewardItem tokens(StoreBuyableItem::Token, 2);
              EffectManager::I->ShowRewards({&chips, &bones, &tokens});
          }},
    Entry{"RoundBonusForTwo", [](Dialogs&) { ShowRound(2, true, true); }},
    Entry{"RoundLostByTwo", [](Dialogs&) { ShowRound(2, false, false); }},
    Entry{"RoundBonusForFour", [](Dialogs&) { ShowRound(4, true, false); }},
    Entry{"RoundWonByFour", [](Dialogs&) { ShowRound(4, false, true); }},
    Entry{"BeforeMatchSpinwheel", [](Dialogs&) { Windows().ShowBeforeMatchmakingSpinwheelView(); }},
    Entry{"FreeChipsRoulette", [](Dialogs&) { Windows().ShowFreeChipsRouletteView(); }},
    Entry{"ScratcherMinigame", [](Dialogs&) { Windows().ShowScratcherMinigameView(); }},
    Entry{"ScratcherMatchResult", [](Dialogs&) { Windows().ShowScratcherMatchResultView(); }},
    Entry{"RateUsWindow", [](Dialogs&) { Windows().ShowRateUsView(); }},
    Entry{"SendToChatWebhook", [](Dialogs&) { Windows().ShowSendToChatWebhookView({}); }},
};

// Opens one when it is pressed.
class OpensDialog : public Component {
public:
    // A copy, because the list that Started goes through is gone when it returns. Copying is
    // enough: the name points to a literal and the function is a plain pointer, and both last as
    // long as the program.
    Entry entry;

    // Without parameters, so that it fits the click of a button, which cannot say which entry was
    // meant.
    void Open() { entry.Open(); }
};

}

void DialogsWorkshop::Entry::Open() const {
    // The state comes first, so that the dialog already finds the one in which the player would
    // see it, such as Game for MissMove. It is not put back afterwards; the next entry sets its
    // own.
    SetState(state);
    // Needs the dialog manager that Created has loaded with the shared objects, if there was none
    // before.
    open(*DialogManager::Instance);
}

std::span<const DialogsWorkshop::Entry> DialogsWorkshop::Dialogs() {
    // Built at the first call and never changed after that, so the spans handed out stay valid.
    // AllDialogs returns a new vector each time, and a span of that would point to nothing.
    static const std::vector<Entry> all = AllDialogs();
    return all;
}
// The array is a constant that lasts as long as the program, so unlike the dialogs it needs no
// list of its own to point to.
std::span<const DialogsWorkshop::Entry> DialogsWorkshop::Windows() {
    return windows;
}

// Links the names used from outside to the row and the three switches. Started dereferences
// exampleRow without a check, so it has to be set by then.
void DialogsWorkshop::Fields(FieldList& f) {
    f("exampleRow", exampleRow);
    f.Action("ChooseLanguage", &DialogsWorkshop::ChooseLanguage);
    f.Action("SwitchSound", &DialogsWorkshop::SwitchSound);
    f.Action("SwitchMusic", &DialogsWorkshop::SwitchMusic);
}

// What the start of the game would have added.
void DialogsWorkshop::AddServices() {
    // The order follows the pointers: the network needs the data and the settings, the texts need
    // the data and the network, and the window services need both of these. Each one has to exist
    // before it is handed on.
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    // A mock of the settings data, which the network gets in place of the real one.
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
    Services::Add<LocalizationService>(Make<LocalizationService>(&data, &network));
    AddWindowServices(network, data);
    data.Player().firstName = "Tomás";
    data.Player().lastName = "Rivera";
    // Begins a match against a robot, so that there is a current match in the data for entries
    // that do not begin one themselves.
    MatchStartConfig::Robot("Hawaii", DominoMatchType::AllFive).Begin(data);
    data.Promotions().IsFirstLaunch = false;
    state = GameState::MainMenu;
}

void DialogsWorkshop::Created() {
    // If the game is already running, its services stay as they are, and so do its player and
    // settings. The sample player is only for a workshop that was started by itself.
    if (!Services::Get<IDataService>()) AddServices();
    if (!DialogManager::Instance) Template::Load("SharedObjects")->Create();
}

void DialogsWorkshop::Started() {
    // A list of its own, because the windows are added to it. The one behind Dialogs() has to stay
    // without them.
    std::vector<Entry> all = AllDialogs();
    all.insert(all.end(), windows.begin(), windows.end());
    // Makes a row from the example for each entry, and the lambda fills it.
    ShowRows(all, *exampleRow, [](SceneObject& row, const Entry& entry) {
        row.GetDown<Text>()->text = entry.name;
        // The opener is a component of the row itself, so the listener lives and dies with the
        // button that calls it.
        OpensDialog& opener = row.Add<OpensDialog>();
        opener.entry = entry;
        row.Get<Button>()->OnClick.Add(&opener, &OpensDialog::Open);
    });
    // Done here and not in AddServices, so that the sample challenge is also there when the
    // services come from a running game.
    Data().Challenge() = SampleChallenge();
    if (AvatarInfo::I) AvatarInfo::I->SetUserAvatar("hat");
    SoundManager::I->SetMusic(SceneType::Hawaii);
}

void DialogsWorkshop::ChooseLanguage(int index) {
    // A negative index means that nothing is chosen, and the language stays. Otherwise it has to
    // be a place in the list: 1 sets pt-BR, and 3, the last one, es-MX.
    if (index >= 0) Data().Settings().General.SetLanguage(languages[index]);
}

void DialogsWorkshop::SwitchSound(bool isOn) {
    Data().Settings().General.SetSoundOn(isOn);
}

void DialogsWorkshop::SwitchMusic(bool isOn) {
    Data().Settings().General.SetMusicOn(isOn);
}
