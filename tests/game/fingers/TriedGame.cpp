#include "tests/game/fingers/TriedGame.h"

#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/Steps.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/DialogManager.h"

#include <cctype>

namespace {

constexpr double frameSeconds = 1 / 30.0;
constexpr double longestFrame = 1 / 3.0;
constexpr double longestSleepWithLine = 15; // the phone cuts the lines of a game that nobody sees
constexpr double glance = 0.5;              // seconds between two looks at the screen
constexpr double longestWait = 15;          // without a way on
constexpr double endlessWait = 100;
constexpr double untilItCounts = 3;   // after the last thing that was tried
constexpr double longestSilence = 60; // at a table where the player plays
constexpr double patience = 15;       // until something can be pressed that is looked for
constexpr std::string_view waysOut[] = {"buttons/close", "buttons/no", "/close",
                                        "/back",         "/leave",     "buttons/menu"};
constexpr int finger = 1, otherFinger = 2; // the first one is the player's, who plays his matches

IDataService& Data() {
    return *Services::Get<IDataService>();
}

template<class List>
auto OneOf(const List& list, float which) {
    return list[static_cast<std::size_t>(which * (static_cast<float>(std::size(list)) - 0.01f))];
}

std::string WithoutNumbers(std::string text) {
    std::string kind;
    for (const char letter : text) {
        const bool isDigit = std::isdigit(static_cast<unsigned char>(letter)) != 0;
        if (!isDigit)
            kind += letter;
        else if (!kind.ends_with('#'))
            kind += '#';
    }
    return kind;
}

}

TriedGame::TriedGame() {
    Clock::UseSteps(
        Clock::Utc{std::chrono::sys_days{std::chrono::year{2026} / 3 / 14} + std::chrono::hours(10)});
    Screen::SetSize({1920, 1080});
    server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    port = server->Port();
    InitServer::Setting().address = server->Address();
    mate = Make<ScriptedPlayer>(server->Address());
    mate->SignIn("signin/facebook/test-token-of-rui?userName=Rui");
    Start();
}

void TriedGame::Start() {
    Begin();
    player = Make<SelfPlayer>();
    lastChange = Clock::RealTime();
}

void TriedGame::StartAsKnownPlayer() {
    Kill();
    const Own<ScriptedPlayer> me = Make<ScriptedPlayer>(server->Address());
    me->SignIn("register/guest?userName=Ana");
    for (int i = 0; i < 30; ++i) Frames::Run(frameSeconds);
    me->Ask("profile", Json::Object().Add("isTutorialPassed", true));
    for (int i = 0; i < 30; ++i) Frames::Run(frameSeconds);
    SocialWrapperBase::SaveInternal(me->key, me->id, me->token);
    Start();
    Data().User().SetServerTokenForOffline(me->token);
    Data().Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenuAndGetRewardedChips, true);
}

void TriedGame::Kill() {
    player = nullptr;
    KillGame();
}

void TriedGame::After(double seconds, std::function<void()> act) {
    later.push_back({Clock::RealTime() + seconds, std::move(act)});
}

void TriedGame::AddFault(std::string kind, std::string details) {
    kind = WithoutNumbers(std::move(kind));
    if (!known.insert(kind).second) return;
    faults.push_back({kind, std::move(details), Clock::RealTime(), deeds});
}

// --- Frame by frame

void TriedGame::RunFrame() {
    for (std::size_t i = 0; i < later.size();) {
        if (later[i].time > Clock::RealTime()) {
            ++i;
            continue;
        }
        const std::function<void()> act = std::move(later[i].act);
        later.erase(later.begin() + static_cast<std::ptrdiff_t>(i));
        act();
    }
    Frames::Run(frameSeconds);
    referee.Watch();
    if (Clock::RealTime() >= lastLook + glance) Look();
}

void TriedGame::Run(double seconds) {
    for (double passed = 0; passed < seconds; passed += frameSeconds) RunFrame();
}

void TriedGame::Look() {
    lastLook = Clock::RealTime();
    pressable = Sight::FindPressable();
    std::set<std::string> now = Sight::PresentPlaces();
    for (const std::string& place : now) {
        if (!presentPlaces.contains(place)) ++places[place];
    }
    presentPlaces = std::move(now);

    std::string seen = fmt::format("{} ", EnumNames<GameState>::Of(Situation::PresentState()));
    for (const std::string& place : presentPlaces) seen += place + "; ";
    for (const Sight::Pressable& control : pressable) seen += control.name + " ";
    if (IsPlaying()) seen += fmt::format("{}", Data().Match().table.Train().size());
    if (DialogManager::Instance && Matchmaking().HasFoundAll()) seen += "all are found";
    if (seen != sight) {
        sight = std::move(seen);
        lastChange = Clock::RealTime();
        tried.clear();
        if (const std::string key = Sight::FindBareKey(); !key.empty()) AddFault("bare text " + key);
    }
    JudgeWayOn();
    JudgeTable();
    LetFriendAnswer();
}

// Whether nothing that can be pressed has any effect.
bool TriedGame::IsHeld() const {
    if (SecondsWithoutWayOn() < longestWait || Clock::RealTime() < lastTry + untilItCounts) return false;
    const auto wasTried = [this](const Sight::Pressable& control) { return tried.contains(control.name); };
    return std::ranges::all_of(pressable, wasTried) && (pressable.empty() || tried.contains("back"));
}

// For a closed server, and for the leaders as long as the server takes to tell of them.
bool TriedGame::MayWait() const {
    const bool isSilent = server && server->menuMischief.isSilent;
    const bool isAway = isClosed || Clock::RealTime() < awayUntil;
    return (isAway && Scenes::IsLoaded("Maintenance")) ||
           (isSilent && Situation::CurrentWindow() == WindowType::Leaderboards);
}

void TriedGame::JudgeWayOn() {
    if (MayWait()) lastChange = Clock::RealTime();
    if (!IsHeld()) return;
    const bool isForEver = SecondsWithoutWayOn() > endlessWait;
    std::string place(EnumNames<GameState>::Of(Situation::PresentState()));
    for (const std::string& at : presentPlaces) place += ", " + at;
    const Ref<SceneObject> front = Pointer::ObjectAt(glm::vec2(Screen::Size()) / 2.0f);
    AddFault(fmt::format("no way on{}: {}", isForEver ? " for ever" : "", place),
             fmt::format("{} can be pressed, in front lies {}", pressable.size(),
                         front ? front->Path() : "nothing"));
    if (!isForEver) return;
    Kill(); // and goes on
    Start();
}

void TriedGame::JudgeTable() {
    const bool isHeldUp =
        IsPlaying() && DialogManager::Instance && !DialogManager::Instance->CheckOpenDialogsExists();
    if (!isHeldUp) tableQuietSince = Clock::RealTime();
    const double silence = std::min(referee.SecondsOfSilence(), Clock::RealTime() - tableQuietSince);
    if (silence < longestSilence) return;
    AddFault("a dead table", Referee::Describe());
    Kill();
    Start();
}

// What he sees of his account is what the server has kept of it.
void TriedGame::JudgePurse() {
    if (!IsInMenu() || Situation::LostConnectionMain()) return;
    const ServerStore store(folder.path / "server");
    const UserData& user = Data().User();
    const StoredValues::Value* kept = store.accounts.Find(user.userId);
    PlayerAccount account;
    if (!kept || !Json::Read(std::get<std::string>(*kept), account)) {
        if (!user.userId.empty()) AddFault("the server does not know the player", user.userId);
        return;
    }
    if (!account.roomId.empty()) return; // a match still runs without him
    const auto compare = [this](const char* what, std::int64_t seen, std::int64_t right) {
        if (seen != right)
            AddFault(fmt::format("wrong {}", what), fmt::format("{} in place of {}", seen, right));
    };
    compare("chips", static_cast<std::int64_t>(user.dominoChipsAmount), account.chips);
    compare("gold", user.GoldBonesAmount(), account.goldBones);
    compare("tokens", user.TokensAmount(), account.tokens);
    compare("experience", Data().Player().XpAmount(), account.xp);

    if (account.Games() == 0) return; // he does not see yet what he begins with
    const std::map<std::string, std::int64_t> balances = {
        {"chipsNumber", account.chips},
        {"bonesNumber", account.goldBones},
        {"tokensNumber", account.tokens + (user.freeToken ? 1 : 0)}};
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        const auto balance = balances.find(text->Object().name);
        if (balance == balances.end()) continue;
        const auto amount = static_cast<std::uint64_t>(balance->second);
        if (text->text != AmountHelper::GetFullText(amount) && text->text != AmountHelper::GetText(amount))
            AddFault("a wrong balance at " + text->Object().Path(),
                     text->text + fmt::format(" for {}", amount));
    }
}

void TriedGame::LetFriendAnswer() {
    if (!mate->main) return;
    if (!mate->main->IsOpen()) {
        if (server && deeds % 7 == 0) mate->OpenMain();
        return;
    }
    if (mate->HasHeard("challengeFriend")) {
        const Json asked = mate->Heard("challengeFriend");
        const int answer = deeds % 3 == 0 ? 0 : 1;
        if (deeds % 4 != 0)
            mate->Ask("challengeAnswer",
                      Json::Object().Add("challengerId", asked["challengerId"]).Add("answer", answer));
    }
    if (mate->HasHeard("challengeAccepted"))
        mate->Ask("challengeJoin", Json::Object().Add("roomId", mate->room["roomId"]).Add("tableIndex", 0));
    mate->pushes.clear();
    mate->replies.clear();
}

// --- What there is to see

bool TriedGame::IsPlaying() const {
    return Situation::PresentState() == GameState::Game && Level::I && Level::I->CanGetMyPlayer();
}

bool TriedGame::IsInMenu() const {
    return Situation::PresentState() == GameState::MainMenu &&
           MenuHistory::CurrentWindow() != WindowType::LoginScreen;
}

bool TriedGame::IsTyping() const {
    const auto fields = Scenes::FindAll<TextField>();
    return std::ranges::any_of(fields, [](const Ref<TextField>& field) { return field->IsTyping(); });
}

std::string TriedGame::Describe() const {
    const Ref<IDataService> data = Services::Get<IDataService>();
    return fmt::format("{:.2f} {} chips, {}", Clock::RealTime(), data ? data->User().dominoChipsAmount : 0,
                       sight);
}

Ref<SceneObject> TriedGame::Find(const std::string& name) {
    const auto found = std::ranges::find(pressable, name, &Sight::Pressable::name);
    return found == pressable.end() ? Ref<SceneObject>() : found->object;
}

// --- What happens

Deed TriedGame::Do(Deed deed, bool isPatient) {
    Run(deed.pause);
    Look();
    if (deed.kind <= Deed::Kind::TapTwo) {
        if (isPatient) LookFor(deed.target);
        if (!Find(deed.target)) deed = {.pause = deed.pause};
    }
    ++deeds;
    Press(deed);
    return deed;
}

// What was done before may have been left out. He closes what is open, and goes back to the menu.
void TriedGame::LookFor(const std::string& name) {
    for (double waited = 0; waited < patience && !Find(name); waited += 1) {
        for (const std::string_view wayOut : waysOut) {
            const auto found = std::ranges::find_if(
                pressable, [=](const Sight::Pressable& control) { return control.name.ends_with(wayOut); });
            if (found == pressable.end() || waited < 1) continue;
            Tap(*found->object);
            break;
        }
        Run(1);
    }
}

void TriedGame::Tap(const SceneObject& control) {
    const glm::vec2 place = Sight::MiddleOf(control);
    Pointer::Press(finger, place);
    Run(0.06);
    Pointer::Release(finger, place);
    RunFrame();
}

void TriedGame::Press(const Deed& deed) {
    const glm::vec2 screen(Screen::Size());
    const glm::vec2 place = deed.where * screen;
    switch (deed.kind) {
    case Deed::Kind::Tap:
    case Deed::Kind::TapTwice:
    case Deed::Kind::TapTwo: {
        const Ref<SceneObject> control = Find(deed.target);
        tried.insert(deed.target);
        lastTry = Clock::RealTime();
        if (deed.kind == Deed::Kind::TapTwo) Pointer::Press(otherFinger, place);
        Tap(*control);
        if (deed.kind == Deed::Kind::TapTwo) Pointer::Release(otherFinger, place);
        if (deed.kind == Deed::Kind::TapTwice && control) Tap(*control);
        return;
    }
    case Deed::Kind::Touch: return Glide(finger, place, place, deed.seconds);
    case Deed::Kind::Drag: return Glide(finger, place, place + deed.way * screen.y, deed.seconds);
    case Deed::Kind::Tile: return DragTile(deed);
    case Deed::Kind::Back:
        tried.insert("back");
        lastTry = Clock::RealTime();
        Keys::Press(Keys::Key::Back);
        return RunFrame();
    case Deed::Kind::Type: return Keys::Type(deed.target);
    case Deed::Kind::Enter: return Keys::Press(Keys::Key::Enter);
    case Deed::Kind::Wait: return Run(deed.seconds);
    case Deed::Kind::Known: return StartAsKnownPlayer();
    case Deed::Kind::Rest: Run(deed.seconds); return JudgePurse();
    default: return Befall(deed);
    }
}

void TriedGame::Glide(int hand, glm::vec2 start, glm::vec2 end, double seconds) {
    Pointer::Press(hand, start);
    RunFrame();
    for (double time = 0; time < seconds; time += frameSeconds) {
        if (start != end) Pointer::Move(hand, glm::mix(start, end, static_cast<float>(time / seconds)));
        RunFrame();
    }
    Pointer::Release(hand, end);
    RunFrame();
}

void TriedGame::DragTile(const Deed& deed) {
    if (!IsPlaying()) return;
    const std::vector<Ref<SimpleBone>>& tiles =
        deed.where.y < 0.8f ? Level::I->MyPlayer().simpleBones : Level::I->BoneyardBones;
    if (tiles.empty()) return;
    const Ref<SimpleBone> tile = OneOf(tiles, deed.where.x);
    if (!tile) return;
    const glm::vec2 start(Level::I->CameraMain->WorldToScreen(tile->Object().WorldPosition()));
    Glide(finger, start, start + deed.way * static_cast<float>(Screen::Size().y), deed.seconds);
}

void TriedGame::RestartServer(double seconds) {
    server = nullptr;
    After(seconds, [this] {
        if (!server)
            server = Make<GameServer>(GameServerSettings{.data = folder.path / "server", .port = port});
    });
}

void TriedGame::Befall(const Deed& deed) {
    const Ref<IDataService> data = Services::Get<IDataService>();
    const std::string userId = data ? data->User().userId : "";
    const auto stopAfter = [this, &deed](void (*stop)(GameServer&)) {
        After(deed.seconds, [this, stop] {
            if (server) stop(*server);
        });
    };
    const int number = static_cast<int>(deed.where.x * 10);
    switch (deed.kind) {
    case Deed::Kind::Killed: Kill(); return Start();
    case Deed::Kind::AwayForHours:
        Kill();
        Clock::SetUtc(Clock::UtcNow() + std::chrono::minutes(static_cast<int>(deed.seconds / 60)));
        return Start();
    case Deed::Kind::Background:
        Steps::TellFocus(false);
        Steps::TellPaused(true);
        Clock::SetUtc(Clock::UtcNow() + std::chrono::seconds(static_cast<int>(deed.seconds)));
        if (server && deed.seconds > longestSleepWithLine) server->SetWithinReach(false);
        Frames::Run(longestFrame);
        if (server) server->SetWithinReach(true);
        Steps::TellPaused(false);
        Steps::TellFocus(true);
        return;
    case Deed::Kind::Link:
        return static_cast<DesktopLinks&>(*Services::Get<ILinks>())
            .Open(fmt::format("https://pipwright.example/?{}", deed.target));
    case Deed::Kind::Note: {
        PushMessage note{.title = "Hello", .body = "We are back"};
        const std::size_t equals = deed.target.find('=');
        note.data[deed.target.substr(0, equals)] = deed.target.substr(equals + 1);
        return static_cast<DesktopPushMessages&>(*Services::Get<IPushMessages>()).Send(note);
    }
    case Deed::Kind::Riches: {
        const Ref<NetworkService> network = Services::Get<NetworkService>();
        if (!network || !IsInMenu()) return;
        switch (number % 4) {
        case 0: return network->WinDominoChips(50'000, CurrencyFlowPlace::Debug);
        case 1: return network->WinGoldBones(500, CurrencyFlowPlace::Debug);
        case 2: return network->WinTokens(5, CurrencyFlowPlace::Debug);
        default: return network->WinExperience(3000);
        }
    }
    default: break;
    }
    if (!server) return;
    if (deed.kind >= Deed::Kind::LinesCut && deed.kind <= Deed::Kind::ServerRestarted)
        awayUntil = std::max(awayUntil, Clock::RealTime() + deed.seconds);
    switch (deed.kind) {
    case Deed::Kind::LinesCut:
        for (GuestLine* line : server->LinesOf(userId)) line->Cut();
        return;
    case Deed::Kind::ServerAway:
        server->SetWithinReach(false);
        return stopAfter([](GameServer& at) { at.SetWithinReach(true); });
    case Deed::Kind::ServerSilent:
        server->menuMischief.isSilent = number % 2 == 0;
        server->tableMischief.isSilent = number % 3 != 0;
        return stopAfter(
            [](GameServer& at) { at.menuMischief.isSilent = at.tableMischief.isSilent = false; });
    case Deed::Kind::LineCutAtMessage:
        (number % 2 == 0 ? server->menuMischief : server->tableMischief).messagesUntilCut = 1 + number;
        return;
    case Deed::Kind::ServerRestarted: return RestartServer(deed.seconds);
    case Deed::Kind::Maintenance:
        server->SetMaintenance(isClosed = true);
        After(deed.seconds, [this] {
            isClosed = false;
            if (server) server->SetMaintenance(false);
        });
        return;
    case Deed::Kind::Challenged:
        if (!data || !mate->main || !mate->main->IsOpen() || userId.empty()) return;
        mate->Ask("challenge", Json::Object()
                                   .Add("templateId", "573586ead33b868bc1134654")
                                   .Add("friendId", userId)
                                   .Add("friendKey", data->User().userKey));
        return;
    case Deed::Kind::ChallengeWithdrawn:
        if (mate->main && mate->main->IsOpen()) mate->Ask("challengeLeft");
        return;
    case Deed::Kind::SignedInElsewhere:
        if (!data || data->User().ServerToken().empty()) return;
        double_ = Make<ScriptedPlayer>(server->Address());
        double_->token = data->User().ServerToken();
        double_->phone = "another phone";
        double_->OpenMain();
        After(deed.seconds, [this] { double_ = nullptr; });
        return;
    default: return;
    }
}
