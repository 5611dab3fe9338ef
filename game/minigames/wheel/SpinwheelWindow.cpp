/*
 * Runs spins of a prize wheel and decides what the player sees between them. Init deals prizes to
 * the sectors and sets the view. The button, a throw or a watched video then leads to StartRoll,
 * whose coroutine Roll draws a sector, asks for the token, turns the wheel and shows the win. GoOn
 * picks what follows: another spin, the offer of a video or the premium wheel. The handles rolling
 * and changing keep a second spin or change from starting over the first. Created must come before
 * Init, which needs the services and sectors found there.
 */
#include "game/minigames/wheel/SpinwheelWindow.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Random.h"
#include "engine/scene/Tween.h"
#include "engine/store/Preferences.h"
#include "engine/text/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/minigames/wheel/ArrowSpinner.h"
#include "game/minigames/wheel/SpinWheelButtonDefaultView.h"
#include "game/minigames/wheel/SpinwheelRoll.h"
#include "game/minigames/wheel/SpinwheelTutorialBlock.h"
#include "game/minigames/wheel/SpinwheelWheel.h"
#include "game/minigames/wheel/SpinwheelWheelElement.h"
#include "game/minigames/wheel/WheelSoundController.h"
#include "game/net/NetworkService.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/services/Constants.h"
#include "game/services/Services.h"
#include "game/social/reminders/NotificationService.h"
#include "game/store/CurrencyInfo.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>

namespace {

constexpr int startAngles = 11; // of the twelve sectors, all but the last
constexpr float halfChangeSeconds = 0.5f;
constexpr const char* tokenPlacement = "Spinwheel"; // of the video that brings one
constexpr const char* declinePlacement = "MiniGamesDeclinedWatchAd";

// The days on which the player was offered a token for a video, and on which he has said no.
constexpr std::string_view keyOffered = "IsRolledUpForAdToday";
constexpr std::string_view keyAlreadyDeclinedWatchAd = "AlreadyDeclinedWatchAd";

// The day of the year by UTC, counted from 1: on 1 February 31 days have passed since New Year, so
// it gives 32.
int Today() {
    using namespace std::chrono;
    const sys_days today = floor<days>(Clock::UtcNow());
    const sys_days newYear = year_month_day(today).year() / January / 1;
    return static_cast<int>((today - newYear).count()) + 1;
}

// Nothing has to reset a key: after midnight UTC the stored number no longer equals Today.
bool WasToday(std::string_view key) {
    return Preferences::Whole(key) == Today();
}

}

void SpinwheelWindow::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    elements = wheel->Object().GetAllDown<SpinwheelWheelElement>(true);
    wheel->OnTouchRotationStart.Add(this, &SpinwheelWindow::TakeTouch);
    wheel->OnTouchRotationEnd.Add(this, &SpinwheelWindow::TakeThrow);
    arrow->OnArrowFree.Add(wheelSoundController.Get(), &WheelSoundController::PlayRegular);
    arrow->OnArrowImitating.Add(wheelSoundController.Get(), &WheelSoundController::PlayCommon);
    dataService->User().OnUpdated.Add(this, &SpinwheelWindow::TakeFreeToken);
}

// Gives a reference to one of the two configured lists; FillSectors works on a copy, so cutting
// and clearing leave these whole.
const std::vector<SpinwheelPrize>& SpinwheelWindow::Prizes() const {
    return dataService->RemoteConfig().FreeInflow == Constants::ABTestValue::B ? prizesB : prizes;
}

// Sectors are filled first, because canSpin depends on whether curPrizes came out empty. The
// random number turns the wheel by whole sectors: 4 gives 4 * 30 = 120 degrees.
void SpinwheelWindow::Init(bool isPremium) {
    FillSectors();
    wheel->SetRotation(0, 0, angleSector * static_cast<float>(Random::Range(0, startAngles)));
    const bool canSpin = !isPremium && !curPrizes.empty() && dataService->User().HasAnyToken();
    wheel->SetRotationByTouchAbility(canSpin);
    if (canSpin) tutorial->ShowTutorial();
    SetState(isPremium ? ScratcherWindowType::PremiumSpin : ScratcherWindowType::Tips);
}

// Deals one prize to each sector. With too few prizes it leaves curPrizes empty, and that alone
// keeps Init from allowing touch and StartRoll from starting.
void SpinwheelWindow::FillSectors() {
    curPrizes = Prizes();
    if (curPrizes.size() < elements.size()) {
        Log::Error("The wheel has {} sectors, but only {} prizes", elements.size(), curPrizes.size());
        return curPrizes.clear();
    }
    // With 14 prizes and 12 sectors the last two are dropped. This comes before the dealing, since
    // DrawSector later needs each sector to point at its own element of curPrizes.
    curPrizes.resize(elements.size()); // others could be won, but not shown
    // The list of sectors is shuffled, not the prizes, so prize i lands at a random place on the
    // wheel.
    Random::Shuffle(elements);
    for (std::size_t i = 0; i < elements.size(); ++i) elements[i]->Init(curPrizes[i]);
    // Taken after the cut, so a dropped prize is not promised. Amounts alone are compared,
    // whatever the currency: of 50, 2000 and 500 it takes 2000.
    maxWin->text = AmountHelper::GetFullText(std::ranges::max(curPrizes, {}, &SpinwheelPrize::amount).amount);
}

// Switches the whole view to fit the state. Win adds the win block, the marked sector and the
// price of another spin; PremiumSpin takes away the button and the info block; other states show
// the plain wheel with its offer.
void SpinwheelWindow::SetState(ScratcherWindowType newState) {
    state = newState;
    Log::Info("Set Spin wheel state {}", EnumNames<ScratcherWindowType>::Of(state));
    const bool isWon = state == ScratcherWindowType::Win;
    const bool isPremium = state == ScratcherWindowType::PremiumSpin;
    imgWheel->picture = isPremium ? premiumWheel : defaultWheel;
    offer->SetActive(!isWon);
    infoBlock->SetActive(!isPremium);
    winBlock->SetActive(isWon);
    wonSector->SetActive(isWon);
    premiumContainer->Object().SetActive(isPremium);
    premiumContainer->Activate(isPremium);
    spinButton->SetActive(!isPremium);
    spinPrice->SetActive(isWon);
    spinButton->GetDown<LocalizedUIText>(true)->ReinitializeLocalization(isWon ? "label_spin_again"
                                                                               : "tap_to_win");
}

// Ends the coroutines wherever they wait. A spin may then never reach ShowWin, so the profile
// update which that would ask for is asked for here.
void SpinwheelWindow::Leave() {
    token.Cancel();
    StopAllRoutines();
    wheel->SetRotationByTouchAbility(false); // a finger may still have it
    tutorial->HideTutorial();
    networkService->UpdateProfile(); // what was claimed already is his
}

void SpinwheelWindow::BuyToken() {
    MainMenuManager::I->info->OpenStore(StoreSubPageBehavior::SubPageType::Tokens,
                                        WindowType::SpinwheelMiniGame);
}

// --- A spin

void SpinwheelWindow::PressSpin() {
    // No finger has thrown the wheel, so speed and sign go on as 0.
    StartRoll();
}

// Going back to Tips clears the view of the last win as soon as the wheel is touched, before it is
// known whether a throw follows.
void SpinwheelWindow::TakeTouch() {
    tutorial->HideTutorial();
    SetState(ScratcherWindowType::Tips);
}

void SpinwheelWindow::TakeThrow(float speed, float sign, float) {
    StartRoll(speed, sign);
}

// The one way into a spin. It does not look for a token: the reply to SpendToken settles that.
// Callers learn whether a spin began from rolling, as StartNew does.
void SpinwheelWindow::StartRoll(float speed, float sign) {
    const bool isPremium = state == ScratcherWindowType::PremiumSpin;
    if (rolling || isPremium || curPrizes.empty()) return;
    if (Situation::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();
    rolling = Start(Roll(speed, sign));
}

Routine SpinwheelWindow::Roll(float speed, float sign) {
    wheel->SetRotationByTouchAbility(false);
    tutorial->HideTutorial();
    SetState(ScratcherWindowType::Tips);
    SoundManager::PlayOneShot(SoundEffectType::SpinwheelStartRot);
    dataService->MiniGames().SetMiniGameInProgress(MiniGameType::Spinwheel);

    // The outcome is fixed here; speed and sign shape only the way to it.
    const Ref<SpinwheelWheelElement> sector = DrawSector();
    // SpendToken is called while the arguments are put together, so the request is out before
    // RollTo is entered. If RollTo yields false there is no win to show, but the steps below still
    // run.
    if (co_await roll->RollTo(sector, SpendToken(*sector->prize), speed, sign)) co_await ShowWin(sector);
    dataService->MiniGames().StopMiniGamesProgress();
    // He may still be asked whether he leaves.
    co_await Until([] { return !DialogManager::Instance->CheckOpenDialogsExists(); });
    GoOn();
}

// The sector is found by the address of its prize, not by value, so two sectors with equal prizes
// stay distinct. GetRandom must therefore return an element of curPrizes itself, and curPrizes
// must not be empty, which StartRoll has checked.
Ref<SpinwheelWheelElement> SpinwheelWindow::DrawSector() const {
    const SpinwheelPrize& prize = SpinwheelPrize::GetRandom(curPrizes);
    Log::Info("Shoud Spin to {} prize", prize.ToString());
    return *std::ranges::find(elements, &prize, [](const auto& sector) { return sector->prize; });
}

// Without an answer the token is taken and the prize paid when the line is back.
AsyncResult<bool> SpinwheelWindow::SpendToken(const SpinwheelPrize& prize) {
    token = AsyncResult<bool>();
    // Read before the request goes out, as the profile may have changed when the reply comes.
    const bool isFree = dataService->User().freeToken;
    // The copy in present ties the reply to its own spin, even if token has been replaced by then.
    const auto take = [=, this, present = token](const WebResponse& reply) {
        if (reply.result != WebResponseResult::NoLine) networkService->UpdateProfile();
        // No answer counts as taken, so the wheel goes on to the prize; a refusal completes with
        // false and schedules no reminder.
        const bool isTaken = reply.IsAccepted() || reply.IsUnanswered();
        present.Complete(isTaken);
        const Ref<NotificationService> notes = Services::Get<NotificationService>();
        if (isTaken && isFree && notes) notes->ScheduleFreeSpin(*Services::Get<LocalizationService>());
    };
    networkService->PlayForToken(MiniGameType::Spinwheel, prize.type, prize.amount, {this, take});
    return token;
}

Routine SpinwheelWindow::ShowWin(Ref<SpinwheelWheelElement> sector) {
    const SpinwheelPrize prize = *sector->prize;
    SoundManager::PlayOneShot(SoundEffectType::MiniGameWin);
    // The overlay is turned onto the winning sector while still hidden; SetState below makes it
    // visible.
    wonSector->SetAngles(sector->Object().Angles());
    chipsWin->text = "+" + AmountHelper::GetFullText(prize.amount);
    winIcon->picture = bigPrize->picture = CurrencyInfo::I->GetIcon(prize.type);
    SetState(ScratcherWindowType::Win);
    networkService->UpdateProfile();
    SoundManager::PlayOneShot(SoundEffectType::Collect);
    stars->Play();
    const MiniGamesWinData win{.PrizeType = prize.type};
    // Back to the middle, or the prize would start from where an earlier flight left it.
    bigPrize->Object().SetPosition({0, 0, 0});
    co_await FlyingCurrencyTarget::ShowAndFly(bigPrize->Object(), win.WinType());
}

// --- What comes after it

void SpinwheelWindow::GoOn() {
    // The order matters: a token in hand comes first, then a video if none was offered today and
    // one is ready, then the premium wheel. Touch has been off since Roll began and comes back
    // only in the first case.
    if (dataService->User().HasCurrencyToken()) {
        wheel->SetRotationByTouchAbility(true);
    } else if (!WasToday(keyOffered) && AdManagerBase::I->IsRewardedVideoAvailable()) {
        OfferTokenForAd();
    } else {
        ChangeWheelToPremium();
    }
}

void SpinwheelWindow::OfferTokenForAd() {
    // Stored when the offer is made, not when it is accepted, so a refusal uses up the day's offer
    // too.
    Preferences::SetWhole(keyOffered, Today());
    DialogManager::Instance->ShowGetSpinwheelAdsTokenDialog({this, &SpinwheelWindow::GetTokenByAd},
                                                            {this, &SpinwheelWindow::DeclineAd});
}

// A watched video leads straight into a spin by StartNew; the other callback falls back to the
// premium wheel.
void SpinwheelWindow::GetTokenByAd() {
    AnalyticsManager::SpecificRewardedAdEvent(RewardAdSourceType::Spinwheel);
    AdManagerBase::I->ShowRewardedVideo(tokenPlacement, {this, &SpinwheelWindow::StartNew},
                                        {this, &SpinwheelWindow::ChangeWheelToPremium},
                                        RewardAdSourceType::Spinwheel);
}

// The server has been told of the video before it is asked for the token.
void SpinwheelWindow::StartNew() {
    // StartRoll may return without a spin, for instance when the connection is lost. Then rolling
    // is empty, and the premium wheel replaces one that no longer takes touches.
    StartRoll();
    if (!rolling) ChangeWheelToPremium();
}

void SpinwheelWindow::DeclineAd() {
    if (WasToday(keyAlreadyDeclinedWatchAd)) {
        ChangeWheelToPremium();
    } else {
        WatchAdAndChangeWheelToPremium();
    }
}

void SpinwheelWindow::WatchAdAndChangeWheelToPremium() {
    // The day is stored when the ad manager calls this, not when the ad is asked for. The change
    // of wheel does not wait for it.
    const auto remember = [] { Preferences::SetWhole(keyAlreadyDeclinedWatchAd, Today()); };
    AdManagerBase::I->ShowInterstitial(InterstitialSourceType::MiniGamesDeclinedWatchAd, {this, remember},
                                       declinePlacement);
    ChangeWheelToPremium();
}

// The state becomes PremiumSpin only halfway through ChangeWheel, so changing guards the time
// before that. Touch goes off at once, lest a throw begin under the cover.
void SpinwheelWindow::ChangeWheelToPremium() {
    if (state == ScratcherWindowType::PremiumSpin || changing) return;
    wheel->SetRotationByTouchAbility(false);
    changing = Start(ChangeWheel());
}

// Takes a second in all, with the swap after the first half, behind the cover. The cover is a
// local object and lasts until the coroutine ends.
Routine SpinwheelWindow::ChangeWheel() {
    const LoadingCover cover({.fullBlackCover = true});
    co_await Seconds(halfChangeSeconds);
    // With a free token this becomes Init(false), and the player gets the playable wheel instead
    // of the premium one.
    Init(!dataService->User().freeToken); // it may have come during the last spin
    co_await Seconds(halfChangeSeconds);
}

// It has come while the player waited for it.
void SpinwheelWindow::TakeFreeToken(const UserData& user) {
    // User updates also arrive during spins. Outside PremiumSpin they are passed over, because
    // Init would deal new prizes while a sector is being rolled to.
    if (state == ScratcherWindowType::PremiumSpin && user.freeToken) Init(false);
}

// Lists what is set from outside. The services, sectors, dealt prizes and handles are missing
// because Created and the spins fill them.
void SpinwheelWindow::Fields(FieldList& f) {
    f("prizes", prizes);
    f("prizesB", prizesB);
    f("angleSector", angleSector);
    f("wheel", wheel);
    f("roll", roll);
    f("arrow", arrow);
    f("wheelSoundController", wheelSoundController);
    f("imgWheel", imgWheel);
    f("defaultWheel", defaultWheel);
    f("premiumWheel", premiumWheel);
    f("wonSector", wonSector);
    f("tutorial", tutorial);
    f("offer", offer);
    f("infoBlock", infoBlock);
    f("winBlock", winBlock);
    f("premiumContainer", premiumContainer);
    f("maxWin", maxWin);
    f("chipsWin", chipsWin);
    f("winIcon", winIcon);
    f("bigPrize", bigPrize);
    f("stars", stars);
    f("spinButton", spinButton);
    f("spinPrice", spinPrice);
    f.Action("PressSpin", &SpinwheelWindow::PressSpin);
    f.Action("BuyToken", &SpinwheelWindow::BuyToken);
}
