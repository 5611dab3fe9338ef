/*
 * Runs the seats of one matchmaking table, from the empty search to the stakes that fly to the
 * cup. Reset empties the seats, SetupMyPlayer then takes the first one, and AddPlayer fills the
 * others, whether for a single arrival, from InitDraw with pauses, or from FillFreeSeats at once.
 * A seat counts as taken while its data holds a player, so one marked by SetLeaver keeps it until
 * it is reset.
 */
#include "game/menu/search/MatchmakingWindowTab.h"

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/menu/search/MatchmakingAnimatedAvatar.h"
#include "game/menu/search/MatchmakingMovingCurrencyContainer.h"
#include "game/profile/AvatarInfo.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/TextUtility.h"
#include "game/ui/theme/BlinkAnimation.h"
#include "game/ui/theme/ColorfulUI.h"

#include <algorithm>

namespace {

constexpr int chipsOfPlayer = 40;
constexpr float secondsOfStakes = 4;
constexpr float secondsWithoutStakes = 1; // to see who has come
constexpr float secondsBetweenArrivals = 1;
constexpr float secondsAfterLeaver = 0.5f;
constexpr Color ownRing = Color::Hex(0xDDA84A), foundRing = Color::Hex(0x7CC576),
                leaverRing = Color::Hex(0x56402F);

}

// --- A seat

void MatchmakingWindowTabElement::Fields(FieldList& f) {
    f("currencyContainer", currencyContainer);
    f("fee", fee);
    f("avatar", avatar);
    f("ring", ring);
    f("plate", plate);
    f("playerName", playerName);
    f("balance", balance);
    f("dots", dots);
}

void MatchmakingWindowTabElement::Init(const SimplePlayerInfo& player, bool isMe) {
    data = player;
    isAway = false;
    const int longest = Services::Get<IDataService>()->Settings().GameplayConstants.MaxNameLength;
    playerName->text =
        PlayerData::FullName(player.FirstName(), player.lastName, static_cast<std::size_t>(longest));
    TextUtility::SetText(*fee, AmountHelper::GetFullText(player.DominoChips()));
    balance->SetActive(true);
    dots->SetActive(false);
    ring->color = isMe ? ownRing : foundRing;
    avatar->SetDimmed(false);
    plate->SetStyle(isMe ? "plateOnTurn" : "plate");
    if (!AvatarInfo::I) return;
    // The portrait may come after the seat has been emptied or gone to somebody else, so it is
    // shown only if the same id still sits here.
    const auto show = [this, id = player.Id](Ref<Picture> portrait) {
        if (data && data->Id == id) avatar->AnimateToFinal(portrait);
    };
    AvatarInfo::I->ResolveAvatar(player.Id, player.avatarId, player.avatarUrl, {this, show});
}

// Without data the seat is free for AddPlayer. isAway may stay set meanwhile: Find passes over an
// empty seat, and Init clears it.
void MatchmakingWindowTabElement::Reset(float searchDelay) {
    data.reset();
    playerName->text.clear();
    balance->SetActive(false);
    dots->SetActive(true);
    plate->SetStyle("freePlate");
    avatar->SetDimmed(false);
    avatar->StartSearch(searchDelay);
}

// The data stays, so the seat is not given away, and AddPlayer with the same id lets its player
// sit down again.
void MatchmakingWindowTabElement::SetLeaver() {
    isAway = true;
    ring->color = leaverRing;
    avatar->SetDimmed(true);
}

void MatchmakingWindowTabElement::CountFee(int wager) const {
    if (!data) return;
    const std::uint64_t chips = data->DominoChips();
    // Chips are unsigned, so the wager is capped at what he has, lest the difference wrap round:
    // 500 chips and a wager of 200 leave 300, a wager of 800 leaves 0. A negative wager takes
    // nothing.
    const std::uint64_t left =
        chips - std::min<std::uint64_t>(chips, static_cast<std::uint64_t>(std::max(wager, 0)));
    constexpr bool isShort = true;
    TextUtility::DoChangeValues(
        *fee, left, Services::Get<IDataService>()->Settings().GameplayConstants.ShowTime, isShort);
}

// --- All seats

void MatchmakingWindowTab::Fields(FieldList& f) {
    f("cup", cup);
    f("players", players);
    f("crossButton", crossButton);
    f("prizeText", prizeText);
    f("colorfulUI", colorfulUI);
}

void MatchmakingWindowTab::Created() {
    dataService = Services::Get<IDataService>();
}

bool MatchmakingWindowTab::CanLeave() const {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    return crossButton && crossButton->IsActive() && !(dialogs && dialogs->CheckOpenDialogsExists());
}

void MatchmakingWindowTab::SetCrossButton(bool isShown) {
    if (crossButton) crossButton->SetActive(isShown);
}

void MatchmakingWindowTab::SetPrizeText(int prize) {
    const bool isTutorial = dataService->Match().isTutorial;
    // In the tutorial the caller's prize gives way to the fixed reward, and once the tutorial has
    // been passed a replay shows a dash.
    if (isTutorial) prize = dataService->Settings().GameplayConstants.TutorialChipsReward;
    const bool hasPrize = !isTutorial || !dataService->Tutorial().IsTutorialPassed();
    prizeText->text = hasPrize ? AmountHelper::GetFullText(prize) : "—";
}

// A leaver is still found, an empty seat is not. Null means that nobody with this id has a seat.
MatchmakingWindowTabElement* MatchmakingWindowTab::Find(const std::string& id) const {
    const auto found = std::ranges::find_if(players, [&](const Ref<MatchmakingWindowTabElement>& seat) {
        return seat->data && seat->data->Id == id;
    });
    return found != players.end() ? &**found : nullptr;
}

void MatchmakingWindowTab::Reset() {
    haveStakesFlown = false;
    colorfulUI->SetColors();
    for (const Ref<MatchmakingWindowTabElement>& seat : players) {
        seat->currencyContainer->DestroyAllObjects();
        seat->Reset();
    }
}

void MatchmakingWindowTab::SetupMyPlayer() {
    SimplePlayerInfo me;
    me.Init(dataService->User().userId, dataService->Player().firstName, dataService->Player().lastName);
    me.SetDominoChips(dataService->User().dominoChipsAmount);
    if (AvatarInfo::I) me.avatarId = AvatarInfo::I->GetUserAvatarId();
    // He must sit down before AddPlayer is called, since it gives out the first free seat and
    // draws the first one as the player's own. With no seats at() throws.
    players.at(0)->Init(me, true);
}

bool MatchmakingWindowTab::IsAlone() const {
    // One filled seat is his own, so two are needed for company; a leaver still counts, as his
    // data stays.
    return std::ranges::count_if(players, [](const auto& seat) { return seat->HasPlayer(); }) < 2;
}

// What the player has gained is told after the match: so what he had before is kept now.
void MatchmakingWindowTab::AddPlayer(const SimplePlayerInfo& player) {
    if (PW1916_AbTestCondition(dataService->RemoteConfig()).Condition())
        PW1916_XpEarnedCondition(dataService->Player()).SetXpBefore();
    // A second report of somebody who is seated changes nothing, but a leaver who returns gets his
    // old seat afresh.
    if (MatchmakingWindowTabElement* seat = Find(player.Id)) {
        if (seat->isAway) seat->Init(player, false);
        return;
    }
    const auto free = std::ranges::find_if_not(players, &MatchmakingWindowTabElement::HasPlayer,
                                               [](const auto& seat) -> const auto& { return *seat; });
    // If every seat is taken, the newcomer is dropped.
    if (free != players.end()) (*free)->Init(player, free == players.begin());
}

void MatchmakingWindowTab::InitRobots() {
    PW1916_XpEarnedCondition(dataService->Player()).SetXpBefore();
    for (const SimplePlayerInfo& player : dataService->Match().players) {
        if (player.isRobot) AddPlayer(player);
    }
}

Routine MatchmakingWindowTab::InitDraw() {
    co_await Seconds(Random::Range(1, 3));
    HideCrossButton();
    // A copy, because the match data may change during the waits below.
    const std::vector<SimplePlayerInfo> others = dataService->Match().players;
    for (const SimplePlayerInfo& player : others) {
        if (Find(player.Id) || dataService->Match().IsMyPlayer(player.index)) continue;
        AddPlayer(player);
        co_await Seconds(secondsBetweenArrivals);
    }
}

void MatchmakingWindowTab::FillFreeSeats() {
    for (const SimplePlayerInfo& player : dataService->Match().players) AddPlayer(player);
    HideCrossButton();
}

void MatchmakingWindowTab::Reset(const std::string& id) {
    if (MatchmakingWindowTabElement* seat = Find(id)) seat->Reset(secondsAfterLeaver);
}

void MatchmakingWindowTab::SetLeaver(const std::string& id) {
    if (MatchmakingWindowTabElement* seat = Find(id)) seat->SetLeaver();
}

// --- The stakes

Routine MatchmakingWindowTab::Show() {
    Object().SetActive(true);
    co_await MoveStakes(dataService->Room().wager);
}

void MatchmakingWindowTab::PlayChipsAnimation() {
    // A hidden tab ignores the call, whereas Show would switch it on.
    if (IsActive()) Start(Show());
}

Routine MatchmakingWindowTab::MoveStakes(int wager) {
    // haveStakesFlown stays set until Reset, while isCurrencyMoving falls after the wait, or in
    // Disabled if the tab is switched off meanwhile.
    isCurrencyMoving = haveStakesFlown = true;
    if (wager > 0) LetStakesFly(wager);
    co_await Seconds(wager > 0 ? secondsOfStakes : secondsWithoutStakes);
    isCurrencyMoving = false;
}

void MatchmakingWindowTab::LetStakesFly(int wager) {
    // Sides alternate by seat: the first and third get true, the second and fourth false. Empty
    // seats launch chips too, though CountFee passes over them.
    bool right = true;
    for (const Ref<MatchmakingWindowTabElement>& seat : players) {
        seat->currencyContainer->InitObjectsOnMatchmaking(chipsOfPlayer);
        seat->currencyContainer->Start(seat->currencyContainer->LaunchMoving(right));
        seat->CountFee(wager);
        right = !right;
    }
    cup->Pulse();
}
