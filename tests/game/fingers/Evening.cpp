/*
 * Runs two phones, their server and a network between them frame by frame, and judges after each
 * frame whether a player is stuck, has lost a seat or is led back to a match he left. Do lets the
 * deed's pause pass, notes presses in the player's Watch, and then runs time or hands the deed to
 * Befall, which acts at once and leaves the undoing to After. RunFrame runs what has fallen due,
 * then the phones and Frames, then Look, which compares each Glance with the Watch and the
 * server's account. Purses are compared only in a Rest. Faults gather in one list, each kind once.
 */
#include "tests/game/fingers/Evening.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "server/Accounts.h"
#include "server/ServerTime.h"
#include "tests/game/fingers/Chance.h"

namespace {

constexpr double frameSeconds = 1 / 30.0;
constexpr double longestSleepWithLine = 15; // the phone cuts the lines of a game that nobody sees
constexpr double longestWay = 75;           // until a player can go on
constexpr double longestHold = 15;          // in which nothing that he presses has any effect
constexpr double untilItCounts = 3;         // after the last thing that he has pressed
constexpr double untilFlown = 3;            // has what a window has told of
constexpr double untilNews = 10;            // have come over a new line
constexpr double untilGone = 5;             // is who has tapped "Leave"
constexpr double longestPayment = 60;       // between a prize that is seen and its payment, or the reverse
constexpr double longAbsence = 20;          // after which the server may give a seat to somebody else
constexpr double longestLeave = 60;         // in which that may show

struct Name {
    const char* name;
    const char* facebookId;
    const char* token;
};
constexpr Name names[] = {{"Ana", "test-ana", "test-token-of-ana"}, {"Rui", "test-rui", "test-token-of-rui"}};

// Friends who have played for a while.
void MakeAccounts(const std::filesystem::path& folder, std::array<Phone, Evening::friends>& phones) {
    // The store lives only until this function returns, so that it is gone before OpenServer
    // starts a server on the same folder.
    ServerStore store(folder);
    Accounts accounts(store.accounts);
    for (std::size_t i = 0; i < phones.size(); ++i) {
        PlayerAccount& account = accounts.Register();
        account.firstName = names[i].name;
        account.chips = 4'900; // which leads them to a room where 100 points win
        account.xp = 9'000;
        account.wins = account.losses = 10;
        account.isTutorialPassed = true;
        account.tutorialsPassed = {"allfive", "draw", "block"};
        account.freeTokenUsedAt = account.chipsCollectedAt = ServerTime::Seconds();
        account.videosEndedAt = 0;
        account.tokens = 5;
        accounts.AddLogin(account, std::string("facebook/") + names[i].facebookId);
        phones[i].state.userId = account.id;
        phones[i].state.userKey = account.key;
        phones[i].state.facebookId = names[i].facebookId;
        phones[i].state.facebookToken = names[i].token;
        phones[i].state.token = accounts.SignIn(account);
    }
}

unsigned LinesOf(const Deed& deed) {
    if (deed.target == "menu") return PhoneNetwork::Menu;
    if (deed.target == "table") return PhoneNetwork::Table;
    return PhoneNetwork::All;
}

// From a search, a table or a tournament. Another finger may have opened the question.
bool LeadsAway(const Glance& glance, const std::string& control) {
    // Once any place in sight names "Leave", each control of a dialog counts, even the one that
    // declines. That errs on the side of silence: a press that leads away only keeps JudgeSeat
    // quiet for a while.
    const bool isAsked = std::ranges::any_of(
        glance.places, [](const std::string& place) { return place.find("Leave") != place.npos; });
    return control == "back" || control.find("/matchmaking/") != control.npos ||
           (control.ends_with("/leave") && !control.starts_with("Windows/")) ||
           (isAsked && control.find("/dialogs/") != control.npos);
}

// Stricter than LeadsAway, for a fault may follow from it: only the confirmed question of a match
// counts, and not of an offline one, where the server has no seat to give back.
bool LeavesMatch(const Glance& glance, std::string_view control) {
    return (control.ends_with("buttons/yes") || control.ends_with("buttons/reward")) &&
           (glance.HasPlace("dialog MatchLeave") || glance.HasPlace("dialog TournamentLeaveAfterStart")) &&
           !glance.isOffline;
}

// Another match, or to stay offline when he is asked whether to try again.
bool PrefersSomethingElse(const Glance& glance, const std::string& control) {
    return control.ends_with("/play") ||
           (control.ends_with("buttons/no") && glance.HasPlace("dialog WarningNoInternetRetry"));
}

std::string PlaceOf(const Glance& glance) {
    std::string place = glance.state;
    for (const std::string& at : glance.places) place += ", " + at;
    return place;
}

}

// The phones come first: their processes have no part in the server's.
Evening::Evening(const std::filesystem::path& folder, unsigned seed)
    : folder(folder),
      phones{Phone(folder / "log-of-ana"), Phone(folder / "log-of-rui")} {
    // A fixed start, so that the day and the hour in the game do not depend on when the run takes
    // place.
    Clock::UseSteps(
        Clock::Utc{std::chrono::sys_days{std::chrono::year{2026} / 3 / 14} + std::chrono::hours(10)});
    // Before the accounts and the server, so that what they draw from chance is the same for the
    // same seed.
    Chance::Seed(seed);
    MakeAccounts(folder / "server", phones);
    // Port 0 leaves the choice to the system, so the networks below ask the server which port it
    // has got.
    OpenServer(0);
    for (std::size_t i = 0; i < phones.size(); ++i) {
        const PhoneNetwork& network = networks.emplace_back(server->Port());
        phones[i].state.folder = folder / names[i].name;
        // The phone is given the address of its own network and not the server's. Only so can
        // Befall cut or silence the lines of one phone and leave the other's alone.
        phones[i].state.server = fmt::format("http://127.0.0.1:{}", network.Port());
        // Neighbouring evenings share no phone seed: 7 gives 14 and 15, and 8 gives 16 and 17.
        phones[i].state.seed = seed * friends + static_cast<unsigned>(i);
        std::filesystem::create_directories(phones[i].state.folder);
    }
}

// The folder is the same each time, so a server that comes back starts from the data of the one
// before. Restart also passes the old port, because each network is told it only once, in the
// constructor.
void Evening::OpenServer(int port) {
    server = Make<GameServer>(
        GameServerSettings{.data = folder / "server", .port = port, .isForDevelopers = true});
}

void Evening::AddFault(std::string kind, std::string details) {
    // The kind is reduced before it is looked up, so two faults that differ only in what KindOf
    // drops count as one. Of these the first is kept, with its details.
    kind = Glance::Fault::KindOf(kind);
    if (known.insert(kind).second)
        faults.push_back({std::move(kind), std::move(details), Clock::RealTime(), deeds});
}

// --- Frame by frame

void Evening::After(double seconds, std::function<void()> act) {
    later.push_back({Clock::RealTime() + seconds, std::move(act)});
}

void Evening::RunLater() {
    // An act is taken out of the list before it runs, because it may call After, which can move
    // the whole vector. For the same reason the loop counts by index. After an erase the index
    // stays, since the next entry has slid into its place.
    for (std::size_t i = 0; i < later.size();) {
        if (later[i].time > Clock::RealTime()) {
            ++i;
            continue;
        }
        const std::function<void()> act = std::move(later[i].act);
        later.erase(later.begin() + static_cast<std::ptrdiff_t>(i));
        act();
    }
}

// Due acts come first, so that a line or a server that returns is there for the whole frame. The
// judges come last, when both phones and Frames have had their turn.
void Evening::RunFrame() {
    RunLater();
    for (Phone& phone : phones) phone.BeginFrame(frameSeconds);
    for (Phone& phone : phones) phone.EndFrame();
    Frames::Run(frameSeconds);
    for (int player = 0; player < friends; ++player) Look(player);
}

void Evening::Run(double seconds) {
    // Half a frame is taken off so that the rounding errors of the sum cannot add a frame: one
    // second is 30 frames. It also rounds to the nearest frame: 0.02 seconds run one, 0.01 run
    // none.
    for (double passed = 0; passed < seconds - frameSeconds / 2; passed += frameSeconds) RunFrame();
}

void Evening::Look(int player) {
    const Glance& glance = Of(player);
    Watch& watch = watches[static_cast<std::size_t>(player)];
    for (const Glance::Fault& fault : std::exchange(phones[static_cast<std::size_t>(player)].faults, {}))
        AddFault(fault.kind, fault.details);
    // This has to come before the table is stored below, because IsAtEase recognises a move by the
    // difference between the two. The other way round nobody at a table would ever be at ease.
    if (IsAtEase(player)) watch.lastEase = Clock::RealTime();
    // Both notes stay set after the dialog has closed. The first lasts until JudgePurse uses it
    // up, the second until the account changes.
    watch.hasSpent |= glance.HasPlace("dialog Collect");
    watch.hasDeleted |= glance.HasPlace("dialog DeleteAccount");
    if (watch.table != glance.table) watch.tried.clear();
    watch.table = glance.table;
    JudgeWayOn(player);
    NoteAccount(player);
    JudgeSeat(player);
    JudgeLeaving(player);
    CountWins(player);

    std::string sight = PlaceOf(glance);
    for (const std::string& control : glance.controls) sight += " " + control;
    // The judges above have worked with the time of the last change before this frame. When the
    // sight is new, what was pressed earlier no longer counts as tried, since it may have an
    // effect now.
    if (sight == watch.sight) return;
    watch.sight = std::move(sight);
    watch.lastChange = Clock::RealTime();
    watch.tried.clear();
    for (const std::string& place : glance.places) {
        // Only an arrival is counted: who stays on a screen for a hundred frames adds one, and who
        // leaves it and returns adds two.
        if (!watch.places.contains(place)) ++places[place];
    }
    watch.places = {glance.places.begin(), glance.places.end()};
}

double Evening::SecondsWithoutChange(int player) const {
    return Clock::RealTime() - watches[static_cast<std::size_t>(player)].lastChange;
}

double Evening::SecondsWithoutTap(int player) const {
    return Clock::RealTime() - watches[static_cast<std::size_t>(player)].lastTry;
}

bool Evening::WasTried(int player, const std::string& name) const {
    return watches[static_cast<std::size_t>(player)].tried.contains(name);
}

std::string Evening::Describe() const {
    return fmt::format("{} | {}", watches[0].sight, watches[1].sight);
}

// --- The judge

bool Evening::IsAtEase(int player) const {
    const Phone& phone = phones[static_cast<std::size_t>(player)];
    const Glance& glance = phone.glance;
    // At a table ease lasts for the one frame in which the table differs from the last one seen. A
    // table that stands still therefore uses up the time of longestWay, even if there is something
    // to press.
    if (glance.isPlaying) return glance.table != watches[static_cast<std::size_t>(player)].table;
    const bool canTap = std::ranges::any_of(
        glance.controls, [](const std::string& control) { return control != "Game/cover"; });
    return canTap && (glance.state == "MainMenu" || glance.state == "Victory" ||
                      glance.state == "TournamentsLobby"); // where he waits for the others
}

// Whether nothing that can be pressed has any effect. Who has found an opponent has nothing to press.
bool Evening::IsHeld(int player) const {
    if (Of(player).state == "MatchMaking") return false;
    const Watch& watch = watches[static_cast<std::size_t>(player)];
    const double now = Clock::RealTime();
    // Any change of the sight or the table empties the tried names, so "back" and every control
    // must have been pressed since then. With no controls at all, "back" alone is enough. The wait
    // after the last press gives it time to show an effect.
    return SecondsWithoutChange(player) > longestHold && now > watch.lastTry + untilItCounts &&
           WasTried(player, "back") && std::ranges::all_of(Of(player).controls, [&](const auto& control) {
               return WasTried(player, control);
           });
}

void Evening::JudgeWayOn(int player) {
    Watch& watch = watches[static_cast<std::size_t>(player)];
    const double now = Clock::RealTime();
    const Phone& phone = phones[static_cast<std::size_t>(player)];
    const bool isOn = phone.IsRunning() && !phone.IsAsleep() && !Of(player).state.empty();
    if (isClosed || now < awayUntil || !isOn) {
        // Both times move along while there is an excuse, so the full limits start again when it
        // ends. If the server is away until second 100, a player who sees no progress is reported
        // from second 175 and not sooner, unless he is held.
        watch.lastEase = watch.lastChange = now;
        return;
    }
    if (now < watch.lastEase + longestWay && !IsHeld(player)) {
        return;
    }
    const Glance& glance = Of(player);
    AddFault("no way on: " + PlaceOf(glance),
             fmt::format("{}: {} can be pressed, in front lies {}, table {}", names[player].name,
                         fmt::join(glance.controls, " "), glance.front, glance.table));
    // Without this the old times would still be past their limit. The fault is noted once for each
    // kind, but the game is ended each time, so that the evening does not stay stuck here.
    watch.lastEase = watch.lastChange = now;
    phones[static_cast<std::size_t>(player)].Kill(); // and goes on
}

// Who is signed out, by himself or by another phone, has nothing more to lose. He may come back as somebody
// else.
void Evening::NoteAccount(int player) {
    const Glance& glance = Of(player);
    const bool isSignedOut = glance.HasPlace("dialog Signout") || glance.HasPlace("screen LoginScreen");
    if (glance.accountId.empty() && !isSignedOut) return; // his game has only begun
    Watch& watch = watches[static_cast<std::size_t>(player)];
    std::string account = isSignedOut ? "" : glance.accountId;
    if (account == watch.account) return;
    watch.account = std::move(account);
    watch.hasSeat = false;
    // If the account already holds a seat, it counts as given up beforehand, and JudgeSeat will
    // overlook the loss of it once.
    watch.hasGivenUp = server && server->HasSeat(watch.account); // the way there is known to the other phone
    watch.hasDeleted = false;
    watch.leftRoom.clear();
    watch.wins.clear();
    watch.payments.clear();
    // Here -1 stands for "not known yet". CountWins then takes the first sum it reads for no
    // payment, and JudgePurse finds no stake missing at its first comparison.
    watch.ownedBefore = -1;
    watch.chips = -1;
}

// Who has a seat plays there to the end, unless one of them has given his up.
void Evening::JudgeSeat(int player) {
    Watch& watch = watches[static_cast<std::size_t>(player)];
    // While there is no server nothing below is exchanged. The last known seat is kept, so one
    // that was lost in a restart is still noticed when the server is back.
    const PlayerAccount* account = server ? server->AccountOf(watch.account) : nullptr;
    if (!account) return;
    // Each exchange stores the present value and returns that of the last look. All three have to
    // run before the first return, or the next comparison would be made with older numbers.
    const bool hadSeat = std::exchange(watch.hasSeat, server->HasSeat(account->id));
    const int games = std::exchange(watch.games, account->Games());
    const int forfeits = std::exchange(watch.forfeits, account->forfeits);
    if (!hadSeat || watch.hasSeat) return;
    const bool hasGivenUp = std::exchange(watch.hasGivenUp, false);
    // The time of leaving is shared by both players, because one who goes can end the match of the
    // other too.
    if (hasGivenUp || Clock::RealTime() < lastLeave + longestLeave) return;
    // A seat that ends properly does so with a game counted, say from 20 to 21. If the count
    // stands still, the seat has vanished; if it rises together with the forfeits, the match was
    // taken from him.
    if (games == account->Games())
        AddFault("a seat is lost", fmt::format("{} has not left it", names[player].name));
    if (forfeits < account->forfeits)
        AddFault("a match is lost without a tap", fmt::format("{} has not left it", names[player].name));
}

// Who has left a match by its door is not led back, and has no seat there as soon as the server can have
// heard of it.
void Evening::JudgeLeaving(int player) {
    Watch& watch = watches[static_cast<std::size_t>(player)];
    const Phone& phone = phones[static_cast<std::size_t>(player)];
    const PlayerAccount* account = server ? server->AccountOf(watch.account) : nullptr;
    // As soon as the server names another room, or none, the seat is given back and there is
    // nothing left to watch. Without an account this cannot be told, and the room is kept in mind.
    if (!phone.IsRunning() || (account && account->roomId != watch.leftRoom)) watch.leftRoom.clear();
    if (watch.leftRoom.empty()) return;
    const double now = Clock::RealTime();
    const bool isAtTable = phone.glance.HasPlace("scene BoneGeneration");
    watch.hasGone |= phone.glance.isInMenu;
    const auto tell = [&](const char* fault) {
        AddFault(fault, fmt::format("{} is in {}", names[player].name, PlaceOf(phone.glance)));
        watch.leftRoom.clear();
    };
    if (isAtTable && watch.hasGone && phone.glance.isPlaying && !phone.glance.isOffline)
        return tell("he is led back to the match that he has left");
    // He is still at the table after the time to go and was never in the menu, so the tap has not
    // led him out and proves nothing.
    if (isAtTable && !watch.hasGone && now > watch.leftAt + untilGone) return watch.leftRoom.clear();
    const bool canTell =
        account && !isClosed && now > awayUntil && !phone.IsAsleep() && phone.glance.hasLine && !isAtTable;
    // Each moment in which the server could not have heard of it starts the wait anew. If he taps
    // at second 100 and has no line until 112, a kept seat is a fault only after 122.
    if (!canTell) watch.unheardAt = now;
    if (now > watch.unheardAt + untilNews) tell("a seat is kept after \"Leave\"");
}

// What he sees that he has won, the server has to pay. What the day's bonus has added flies after its window,
// and was paid long before.
void Evening::CountWins(int player) {
    Watch& watch = watches[static_cast<std::size_t>(player)];
    if (Of(player).HasPlace("window EarnedLiveOpsView")) watch.lastBonus = Clock::RealTime();
    Phone& phone = phones[static_cast<std::size_t>(player)];
    // Wins and payments are timed by this clock, which stands still while the game is closed or
    // asleep. A prize that is paid during an hour of sleep and seen on waking is thus still close
    // to its payment.
    if (phone.IsRunning() && !phone.IsAsleep()) watch.playTime += frameSeconds;
    const bool isBonus = Clock::RealTime() < watch.lastBonus + untilFlown;
    for (const std::int64_t chips : std::exchange(phone.wins, {})) {
        // Wins are stored before the server is asked for, so those seen while it is away are not
        // lost to the comparison.
        if (!isBonus) watch.wins.push_back({chips, watch.playTime});
    }
    const PlayerAccount* account = server ? server->AccountOf(watch.account) : nullptr;
    if (!account) return;
    const std::int64_t owned = std::exchange(watch.ownedBefore, account->chips);
    // Only a rise is a payment. Several sums that arrive within one frame make one larger payment,
    // which is why FindUnpaid accepts more than the win.
    if (owned >= 0 && account->chips > owned)
        watch.payments.push_back({account->chips - owned, watch.playTime});
}

// Each win has a payment of its own at about that time: the same amount, or a larger one, which has brought
// something else too. Where one is taken, the win that has it looks for another.
std::optional<Evening::Sum> Evening::FindUnpaid(std::vector<Sum> wins, const std::vector<Sum>& payments) {
    // The list is a copy, sorted once and then left alone, because the takers point into it.
    std::ranges::sort(wins, std::greater(), &Sum::chips);
    std::vector<const Sum*> takers(payments.size());
    std::vector<bool> isTried;
    // Looks for a payment and, if a fitting one is taken, asks its taker to move. Say 500 is paid
    // at second 10 and 300 at 65. A win of 300 at 40 takes the 500 first. A win of 200 at 0 fits
    // only the 500, so the 300 moves to the later payment and both are paid.
    const std::function<bool(const Sum&)> findPayment = [&](const Sum& win) {
        for (std::size_t i = 0; i < payments.size(); ++i) {
            const bool fits =
                payments[i].chips >= win.chips && std::abs(payments[i].time - win.time) < longestPayment;
            if (!fits || isTried[i]) continue;
            // Marked before the taker is asked, or two wins could send each other round the same
            // payments without end. The marks are cleared for each new win.
            isTried[i] = true;
            if (takers[i] && !findPayment(*takers[i])) continue;
            takers[i] = &win;
            return true;
        }
        return false;
    };
    for (const Sum& win : wins) {
        isTried.assign(payments.size(), false);
        if (!findPayment(win)) return win;
    }
    return std::nullopt;
}

// Of who is in the menu, after a rest. What he sees there is what the server has kept, and a stake is only
// gone with a match that has counted.
void Evening::JudgePurse(int player) {
    const Glance& glance = Of(player);
    Watch& watch = watches[static_cast<std::size_t>(player)];
    const bool canSeeAll = glance.isInMenu && glance.hasLine && !glance.isTryingLuck;
    // When he cannot be judged now, his wins and payments stay and are compared at a later rest.
    // After trouble with the server the phone first gets time to hear the news.
    if (!server || !canSeeAll || Clock::RealTime() < awayUntil + untilNews) return;
    const PlayerAccount* account = server->AccountOf(glance.accountId);
    if (!account && watch.hasDeleted) return; // and still reads of it
    if (!account) return AddFault("the server does not know the player", glance.accountId);
    if (!account->roomId.empty()) return; // a match still runs without him
    const auto compare = [&](const char* what, std::int64_t seen, std::int64_t right) {
        if (seen != right)
            AddFault(fmt::format("wrong {}", what),
                     fmt::format("{} sees {} in place of {}", names[player].name, seen, right));
    };
    compare("chips", glance.chips, account->chips);
    compare("gold", glance.goldBones, account->goldBones);
    compare("tokens", glance.tokens, account->tokens);
    compare("experience", glance.xp, account->xp);
    if (!glance.wrongBalance.empty()) AddFault("a wrong balance is shown", glance.wrongBalance);
    if (!glance.lostGift.empty()) AddFault("a gift waits that nobody offers", glance.lostGift);

    // Both lists are emptied together, so that a payment from before this rest cannot cover a win
    // seen after it.
    const auto unpaid = FindUnpaid(std::exchange(watch.wins, {}), std::exchange(watch.payments, {}));
    if (unpaid)
        AddFault("what was shown as won is not paid",
                 fmt::format("{} saw {} chips", names[player].name, unpaid->chips));

    const bool hasSpent = std::exchange(watch.hasSpent, false);
    // With 4,900 chips at the last rest, 4,700 now, 20 games both times and nothing spent, 200 are
    // missing. With 21 games, the match explains it.
    if (!hasSpent && account->Games() == watch.gamesThen && account->chips < watch.chips)
        AddFault("a stake is gone without a match",
                 fmt::format("{} had {} and has {}", names[player].name, watch.chips, account->chips));
    watch.chips = account->chips;
    watch.gamesThen = account->Games();
}

// --- What happens

void Evening::Do(const Deed& deed) {
    // The pause runs before the deed is counted, so a fault that shows in it carries the number of
    // the deeds before.
    Run(deed.pause);
    ++deeds;
    Watch& watch = watches[static_cast<std::size_t>(deed.player)];
    const Phone& phone = phones[static_cast<std::size_t>(deed.player)];
    // This relies on the order in Deed::Kind, where the three kinds of taps come first. A kind
    // that is put among them counts as a press.
    const bool isPress = deed.kind <= Deed::Kind::TapTwo || deed.kind == Deed::Kind::Back;
    // The second has to pass, since he wakes only when the clock reaches that time. The press is
    // not noted as tried.
    if (isPress && phone.IsAsleep()) return Run(1); // he may try for ever
    if (isPress && phone.IsRunning()) {
        const std::string name = deed.kind == Deed::Kind::Back ? "back" : deed.target;
        watch.tried.insert(name);
        watch.lastTry = Clock::RealTime();
        // What a press means is read from the sight before it, so all of this has to happen before
        // the deed is carried out.
        if (LeadsAway(Of(deed.player), name)) {
            lastLeave = Clock::RealTime();
            watch.hasSpent = true;
        }
        if (LeavesMatch(Of(deed.player), name)) {
            const PlayerAccount* account = server ? server->AccountOf(watch.account) : nullptr;
            // An empty room, when there is no server or no match, gives JudgeLeaving nothing to
            // watch.
            watch.leftRoom = account ? account->roomId : "";
            watch.leftAt = watch.unheardAt = Clock::RealTime();
            watch.hasGone = false;
        }
        watch.hasGivenUp |= watch.hasSeat && PrefersSomethingElse(Of(deed.player), name);
    }
    switch (deed.kind) {
    case Deed::Kind::Wait: return Run(deed.seconds);
    case Deed::Kind::Rest:
        Run(deed.seconds);
        // A rest is for both, whichever player the deed names.
        for (int player = 0; player < friends; ++player) {
            phones[static_cast<std::size_t>(player)].Do(deed);
            JudgePurse(player);
        }
        return;
    default: return Befall(deed);
    }
}

void Evening::BeAway(double seconds) {
    // A shorter trouble does not cut a longer one short: away until 100, five more seconds at 80
    // change nothing.
    awayUntil = std::max(awayUntil, Clock::RealTime() + seconds);
}

// With it goes what he has said and nobody has heard.
void Evening::EndGame(std::size_t player, double seconds) {
    phones[player].Kill(seconds);
    networks[player].Cut(PhoneNetwork::All);
    watches[player].leftRoom.clear();
}

void Evening::Befall(const Deed& deed) {
    const auto player = static_cast<std::size_t>(deed.player);
    Phone& phone = phones[player];
    PhoneNetwork& network = networks[player];
    const unsigned lines = LinesOf(deed);
    // The time is set to the end of the trouble, which may lie ahead. A sleep of 30 seconds that
    // begins at 100 keeps JudgeSeat quiet until 190.
    if (deed.seconds > longAbsence || deed.kind == Deed::Kind::Elsewhere)
        lastLeave = Clock::RealTime() + deed.seconds;
    switch (deed.kind) {
    case Deed::Kind::Cut:
        // First no new lines, then the cut, so that the phone cannot connect again in between.
        network.SetAway(lines);
        network.Cut(lines);
        BeAway(deed.seconds);
        // The act runs long after this call. It may use the phone and the network, which belong to
        // the evening, but never the deed or the lines, which are gone by then.
        return After(deed.seconds, [&] { network.SetAway(0); });
    case Deed::Kind::Silence:
        network.SetSilent(lines);
        BeAway(deed.seconds);
        return After(deed.seconds, [&] { network.SetSilent(0); });
    case Deed::Kind::Network: return network.Leave(lines);
    case Deed::Kind::Killed: return EndGame(player, deed.seconds);
    case Deed::Kind::Asleep:
        phone.FallAsleep();
        // A sleep of 10 seconds keeps its lines, for he is awake when this runs. One of 40 loses
        // them after 15.
        After(longestSleepWithLine, [&] {
            if (phone.IsAsleep()) network.Cut(PhoneNetwork::All);
        });
        return After(deed.seconds, [&] { phone.WakeUp(); });
    case Deed::Kind::Hours:
        for (std::size_t i = 0; i < phones.size(); ++i) EndGame(i);
        // The clock moves on only when both games have ended. Whole minutes count: 90 seconds make
        // one.
        return Clock::SetUtc(Clock::UtcNow() + std::chrono::minutes(static_cast<int>(deed.seconds / 60)));
    case Deed::Kind::Elsewhere:
        if (!server) return;
        // It connects to the server directly, so trouble on the player's own network does not
        // touch it.
        otherPhone = Make<ScriptedPlayer>(server->Address());
        otherPhone->token = phone.state.token;
        otherPhone->phone = "another phone";
        otherPhone->OpenMain();
        return After(deed.seconds, [this] { otherPhone = nullptr; });
    case Deed::Kind::Restart: {
        if (!server) return;
        // The port has to be read while the server still exists. Another restart during the
        // absence is ignored, so the first one decides when it returns.
        const int port = server->Port();
        server = nullptr;
        BeAway(deed.seconds);
        return After(deed.seconds, [this, port] {
            if (!server) OpenServer(port);
        });
    }
    case Deed::Kind::Maintenance:
        if (!server) return;
        server->SetMaintenance(isClosed = true);
        return After(deed.seconds, [this] {
            isClosed = false;
            // A restart may have taken the server away in the meantime.
            if (server) server->SetMaintenance(false);
        });
    default: return phone.Do(deed);
    }
}
