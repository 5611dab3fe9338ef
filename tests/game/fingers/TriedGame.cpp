/*
 * Starts the whole game in this process, runs it frame by frame, turns deeds into touches, keys
 * and messages, and tells what is seen as JSON. Look fills the glance and the list of what can be
 * pressed; RunFrame calls it about ten times a second, and Do once more before a tap, which finds
 * its control by name in that list. Touches are routines that go on over the following frames, so
 * Do returns before they are over. Wins, faults and the findings of a rest stay in the glance
 * until News has told them.
 */
#include "tests/game/fingers/TriedGame.h"

#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Steps.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/services/ISignIn.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScratchArea.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "game/basics/AmountHelper.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/MiniGamesData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/services/InitServer.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/DialogManager.h"

#include <sstream>

namespace {

constexpr double betweenLooks = 0.1;
constexpr double tapSeconds = 0.06;
constexpr double scratchSeconds = 0.2;     // for a line
constexpr float scratchedLine = 0.08f;     // of the card's height
constexpr int finger = 1, otherFinger = 2; // the first one is the player's, who plays his matches

// Takes a share from 0 to 1 and a list that is not empty. The 0.01 keeps a share of 1 inside: of 7
// entries, 1 gives 6.99 and so the last, index 6, while 0.5 gives 3.495 and so index 3.
template<class List>
auto OneOf(const List& list, float which) {
    return list[static_cast<std::size_t>(which * (static_cast<float>(std::size(list)) - 0.01f))];
}

IDataService& Data() {
    return *Services::Get<IDataService>();
}

}

TriedGame::TriedGame(const PhoneState& state) {
    Screen::SetSize({1920, 1080});
    AddAllClasses();
    AddDesktopServices();
    InitServer::Setting().address = state.server;
    // Asked before TakeAccount, which stores a token itself. On a later start with the same folder
    // there is one already, and the game goes on with what it has kept.
    const bool isNew = !state.token.empty() && SocialWrapperBase::GetToken().empty();
    // The account is stored before the first scene is loaded, so that the game finds it there as
    // it starts.
    if (isNew) TakeAccount(state);
    Scenes::Load("BootstrapScene");
    Scenes::RunChanges();
    if (!isNew) return;
    Data().User().SetServerTokenForOffline(state.token);
    Data().Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenuAndGetRewardedChips, true);
}

void TriedGame::TakeAccount(const PhoneState& state) {
    SocialWrapperBase::SaveInternal(state.userKey, state.userId, state.token);
    if (state.facebookId.empty()) return;
    StoredAccount::SetSignedInWith("fb");
    Secrets::Write("signedIn_fb", ISignIn::Account{.id = state.facebookId, .token = state.facebookToken});
}

// Each kind is told once in the life of the process: known is never emptied, while the glance's
// faults are after each telling. Further faults of that kind are dropped along with their details.
void TriedGame::AddFault(std::string kind, std::string details) {
    kind = Glance::Fault::KindOf(kind);
    if (known.insert(kind).second) glance.faults.push_back({std::move(kind), std::move(details)});
    hasNews = true;
}

void TriedGame::RunFrame(double seconds) {
    Frames::Run(seconds);
    // The referee and the look come after the frame, so both judge what it has left behind.
    referee.Watch();
    if (Clock::RealTime() >= lastLook + betweenLooks) Look();
}

void TriedGame::WakeUp(double secondsAsleep) {
    // The clock is put forward first, so that whatever hears of the waking already finds the later
    // time. 1.5 seconds asleep are 1500 milliseconds.
    Clock::SetUtc(Clock::UtcNow() +
                  std::chrono::milliseconds(static_cast<std::int64_t>(secondsAsleep * 1000)));
    Steps::TellPaused(false);
    Steps::TellFocus(true);
}

// --- What there is to see

void TriedGame::Look() {
    lastLook = Clock::RealTime();
    hasNews = true;
    pressable = Sight::FindPressable();
    glance.controls.clear();
    for (const Sight::Pressable& control : pressable) glance.controls.push_back(control.name);
    const std::set<std::string> places = Sight::PresentPlaces();
    glance.places.assign(places.begin(), places.end());
    glance.state = EnumNames<GameState>::Of(Situation::PresentState());
    // What lies at the middle of the screen, at 960, 540, stands for what is in front of all else.
    const Ref<SceneObject> front = Pointer::ObjectAt(glm::vec2(Screen::Size()) / 2.0f);
    glance.front = front ? front->Path() : "nothing";
    glance.isPlaying = Situation::PresentState() == GameState::Game && Level::I && Level::I->CanGetMyPlayer();
    glance.isOffline = Level::I && Level::I->IsOffline();
    glance.isInMenu = Situation::PresentState() == GameState::MainMenu &&
                      MenuHistory::CurrentWindow() != WindowType::LoginScreen;
    glance.hasLine = !Situation::LostConnectionMain();
    LookForWins();
    const auto fields = Scenes::FindAll<TextField>();
    glance.isTyping =
        std::ranges::any_of(fields, [](const Ref<TextField>& field) { return field->IsTyping(); });

    const Ref<IDataService> data = Services::Get<IDataService>();
    // Without data, the fields below keep what an earlier look has put there.
    if (!data) return;
    // Four numbers in one text, such as "2 1 9 5": the round, whose turn it is, the length of the
    // train and what the boneyard still holds. If it changes, the match has moved on.
    glance.table =
        glance.isPlaying
            ? fmt::format("{} {} {} {}", data->Match().roundNumber, data->Match().currentPlayerIndex,
                          data->Match().table.Train().size(), data->Match().boneyard.size())
            : "";
    const MiniGameType game = data->MiniGames().MiniGameInProgressType;
    glance.isTryingLuck = game != MiniGameType::None && game != MiniGameType::HiLo;
    glance.accountId = data->User().userId;
    glance.chips = static_cast<std::int64_t>(data->User().dominoChipsAmount);
    glance.goldBones = data->User().GoldBonesAmount();
    glance.tokens = data->User().TokensAmount();
    glance.xp = static_cast<std::int64_t>(data->Player().XpAmount());
}

// Compares the shown numbers with those of the last look. 500 that stays for three looks is one
// win; if the number goes from 200 to 500 at the same place, both are told. A place that was gone
// for a look counts anew, as wonChips is replaced as a whole.
void TriedGame::LookForWins() {
    const auto won = Sight::WonChips();
    for (const auto& [place, chips] : won) {
        if (chips != 0 && (!wonChips.contains(place) || wonChips[place] != chips))
            glance.wins.push_back(chips);
    }
    wonChips = won;
    const Ref<HiLoBoneProgress> present = Scenes::Find<HiLoBoneProgress>();
    // Only a ladder that was not there at the last look is listened to, else one prize would be
    // counted once for each look.
    if (present && present != ladder) present->OnPressCollect.Add(this, &TriedGame::SeeCollected);
    ladder = present;
}

// The prize of Higher or Lower flies without a number.
void TriedGame::SeeCollected(const HiLoBoneCheckpoint& prize) {
    if (prize.type == MiniGamePrizeType::Chips) glance.wins.push_back(prize.amount);
}

// Gives the glance only if it differs from what was told last. The flag comes first because it is
// cheap: without a look or a fault since the last call, nothing is written or compared.
std::string TriedGame::News() {
    if (!std::exchange(hasNews, false)) return {};
    std::string now = Json::Write(glance);
    if (now == lastTold) return {};
    // The texts are searched only when there is something to tell. A fault found here changes the
    // glance, so it has to be written again to go out with this news.
    if (const std::string key = Sight::FindBareKey(); !key.empty()) {
        AddFault("bare text " + key);
        now = Json::Write(glance);
    }
    glance.wins.clear();
    glance.faults.clear();
    glance.wrongBalance.clear();
    glance.lostGift.clear();
    // Remembered without the things that are told once. After a win of 500, an otherwise equal
    // glance then matches this and gives no news; with the win still in it, the same state would
    // be told twice.
    lastTold = Json::Write(glance);
    return now;
}

// He does not see yet what he begins with.
std::string TriedGame::FindWrongBalance() const {
    const UserData& user = Data().User();
    if (user.gamesAmount.total == 0) return {};
    const std::map<std::string, std::int64_t> balances = {
        {"chipsNumber", glance.chips},
        {"bonesNumber", glance.goldBones},
        {"tokensNumber", glance.tokens + (user.freeToken ? 1 : 0)}};
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        const auto balance = balances.find(text->Object().name);
        if (balance == balances.end()) continue;
        const auto amount = static_cast<std::uint64_t>(balance->second);
        if (amount == 0 && text->text == "-") continue;
        // The amount may be written in full or shortened, depending on the place; either will do.
        if (text->text != AmountHelper::GetFullText(amount) && text->text != AmountHelper::GetText(amount))
            return fmt::format("{} for {} at {}", text->text, amount, text->Object().Path());
    }
    return {};
}

// Notes that bring something come back as long as they are not taken, and wait for other dialogs only.
std::string TriedGame::FindLostGift() const {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    // A note may rightly wait outside the menu or behind an open dialog, so it counts as lost only
    // where neither is so.
    if (!glance.isInMenu || !dialogs || dialogs->CheckOpenDialogsExists()) return {};
    const std::string notes = Preferences::Text("notesToTake", "[]");
    return notes == "[]" ? "" : notes;
}

// Knows only what could be pressed at the last look. For anything else the result is empty, and
// Press then does nothing.
Ref<SceneObject> TriedGame::Find(const std::string& name) const {
    const auto found = std::ranges::find(pressable, name, &Sight::Pressable::name);
    return found == pressable.end() ? Ref<SceneObject>() : found->object;
}

// --- What the player does

void TriedGame::Do(const Deed& deed) {
    switch (deed.kind) {
    case Deed::Kind::Tap:
    case Deed::Kind::TapTwice:
    case Deed::Kind::TapTwo: Look(); return Press(deed);
    case Deed::Kind::Touch:
    case Deed::Kind::Drag: {
        const glm::vec2 screen(Screen::Size());
        const glm::vec2 start = deed.where * screen;
        // The start is a share of the screen, but the way is measured in screen heights in both
        // directions: on 1920 by 1080, a way of 0.5 to the side is 540 pixels.
        Start(Glide(finger, start, start + deed.way * screen.y, deed.seconds));
        return;
    }
    case Deed::Kind::Tile: return DragTile(deed);
    case Deed::Kind::Back: return Keys::Press(Keys::Key::Back);
    case Deed::Kind::Type: return Keys::Type(deed.target);
    case Deed::Kind::Enter: return Keys::Press(Keys::Key::Enter);
    case Deed::Kind::Rest:
        Look();
        glance.wrongBalance = FindWrongBalance();
        glance.lostGift = FindLostGift();
        return;
    case Deed::Kind::Asleep:
        // WakeUp undoes these two in the opposite order.
        Steps::TellFocus(false);
        Steps::TellPaused(true);
        return;
    case Deed::Kind::Link:
        return static_cast<DesktopLinks&>(*Services::Get<ILinks>())
            .Open(fmt::format("https://pipwright.example/?{}", deed.target));
    case Deed::Kind::Note: return SendNote(deed.target);
    // A place of 0.65 gives 6, and 6 % 4 is 2, which brings tokens.
    case Deed::Kind::Riches: return GiveRiches(static_cast<int>(deed.where.x * 10));
    default: return;
    }
}

void TriedGame::Press(const Deed& deed) {
    const Ref<SceneObject> control = Find(deed.target);
    if (!control) return;
    const glm::vec2 elsewhere = deed.where * glm::vec2(Screen::Size());
    // The other finger has a routine of its own, so it is down beside the player's finger instead
    // of before it.
    if (deed.kind == Deed::Kind::TapTwo) Start(Glide(otherFinger, elsewhere, elsewhere, tapSeconds));
    Start(Tap(control, deed.kind == Deed::Kind::TapTwice ? 2 : 1));
}

// The control is taken by value, because the routine goes on after its caller has returned. It may
// vanish or move between two taps, so it is checked and its middle found anew each time.
Routine TriedGame::Tap(Ref<SceneObject> control, int times) {
    if (control->Get<ScratchArea>()) co_await Scratch(control);
    for (int i = 0; i < times && control; ++i) {
        const glm::vec2 place = Sight::MiddleOf(*control);
        co_await Glide(finger, place, place, tapSeconds);
    }
}

// Line by line.
Routine TriedGame::Scratch(Ref<SceneObject> card) {
    // Steps of 0.08 give 13 lines, from 0 to 0.96, so the whole card takes at least 2.6 seconds.
    for (float height = 0; height < 1 && card; height += scratchedLine) {
        // Measured for each line, so that the finger stays on a card that moves.
        const Rect all = card->Rectangle();
        const auto at = [&](float x) {
            return Canvas::Of(*card)->ToScreen(card->ToWorld({all.min + all.size * glm::vec2(x, height), 0}));
        };
        co_await Glide(finger, at(0), at(1), scratchSeconds);
    }
}

// Presses, moves once a frame by the share of time that has passed, and releases. After 0.05 of
// 0.2 seconds the finger is a quarter of the way along; the share stops at 1, so the last move is
// exactly at the end. Even with 0 seconds there is a frame between press and release.
Routine TriedGame::Glide(int hand, glm::vec2 start, glm::vec2 end, double seconds) {
    Pointer::Press(hand, start);
    const double begin = Clock::RealTime();
    for (double part = 0; part < 1;) {
        co_await NextFrame();
        part = seconds > 0 ? std::min((Clock::RealTime() - begin) / seconds, 1.0) : 1;
        if (start != end) Pointer::Move(hand, glm::mix(start, end, static_cast<float>(part)));
    }
    Pointer::Release(hand, end);
    // A frame with the finger up, so that two taps in a row are not taken for one long press.
    co_await NextFrame();
}

// The height of the deed's place chooses the tiles, his own below 0.8 and the boneyard from there
// on, and its other half chooses which of them. Of 10 tiles, 0.5 takes index 4.
void TriedGame::DragTile(const Deed& deed) {
    if (!Level::I || !Level::I->CanGetMyPlayer()) return;
    const std::vector<Ref<SimpleBone>>& tiles =
        deed.where.y < 0.8f ? Level::I->MyPlayer().simpleBones : Level::I->BoneyardBones;
    if (tiles.empty()) return;
    const Ref<SimpleBone> tile = OneOf(tiles, deed.where.x);
    if (!tile) return;
    const glm::vec2 start(Level::I->CameraMain->WorldToScreen(tile->Object().WorldPosition()));
    Start(Glide(finger, start, start + deed.way * static_cast<float>(Screen::Size().y), deed.seconds));
}

void TriedGame::GiveRiches(int which) {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    // Nothing is given outside the main menu, so balances do not change through this in the middle
    // of a match.
    if (!network || Situation::PresentState() != GameState::MainMenu) return;
    switch (which % 4) {
    case 0: return network->WinDominoChips(50'000, CurrencyFlowPlace::Debug);
    case 1: return network->WinGoldBones(500, CurrencyFlowPlace::Debug);
    case 2: return network->WinTokens(5, CurrencyFlowPlace::Debug);
    default: return network->WinExperience(3000);
    }
}

void TriedGame::SendNote(const std::string& text) {
    PushMessage note{.title = "Hello", .body = "We are back"};
    std::istringstream data(text);
    // "a=1&b=2" becomes two entries. Each pair is cut at its first equals sign, so a value may
    // hold more of them; an empty text sends the note without data.
    for (std::string pair; std::getline(data, pair, '&');) {
        const std::size_t equals = pair.find('=');
        note.data[pair.substr(0, equals)] = pair.substr(equals + 1);
    }
    static_cast<DesktopPushMessages&>(*Services::Get<IPushMessages>()).Send(note);
}
