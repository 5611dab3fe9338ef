#pragma once
#include "server/GameServer.h"
#include "tests/game/fingers/Deed.h"
#include "tests/game/fingers/Phone.h"
#include "tests/server/ScriptedPlayer.h"

#include <array>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

// Two friends, each with the real game on his phone, and their server, on one clock. Whatever befalls them,
// both soon come to where they can go on, and nothing that they own is lost on the way.
class Evening {
public:
    static constexpr int friends = 2;

    // What went wrong. The same fault has the same kind on another evening.
    struct Fault {
        std::string kind;
        std::string details;
        double time = 0;       // in seconds
        std::size_t deeds = 0; // until then
    };

    Evening(const std::filesystem::path& folder, unsigned seed);

    void Run(double seconds);
    void Do(const Deed& deed);

    const Glance& Of(int player) const { return phones[static_cast<std::size_t>(player)].glance; }
    double SecondsWithoutChange(int player) const;
    double SecondsWithoutTap(int player) const;
    bool WasTried(int player, const std::string& name) const; // since something has changed
    // When he was last where he can go on: at a table at which something has just happened, at the results or
    // in the menu.
    double LastEase(int player) const { return watches[static_cast<std::size_t>(player)].lastEase; }

    // In a few words, the same in each run.
    std::string Describe() const;

    std::vector<Fault> faults;
    std::map<std::string, int> places; // that were seen, and how often somebody came there
    std::size_t deeds = 0;

private:
    struct Later {
        double time;
        std::function<void()> act;
    };
    // Chips that he saw as won, or that the server has paid.
    struct Sum {
        std::int64_t chips;
        double time; // of his with the game
    };
    // What is known of a player's way.
    struct Watch {
        std::string sight;
        std::string table;
        double lastChange = 0;
        double lastTry = 0;
        double lastEase = 0;
        std::set<std::string> tried;
        std::set<std::string> places;
        std::string account; // as which he plays, if he is not signed out
        bool hasSeat = false;
        int games = 0; // that he had played when he took it
        int forfeits = 0;
        bool hasGivenUp = false;   // that seat, by a tap
        bool hasSpent = false;     // chips, in the store or with a match that he has left
        bool hasDeleted = false;   // his account, or was at least asked
        std::string leftRoom;      // by its door, as long as the server keeps his seat there
        double leftAt = 0;         // when he tapped
        bool hasGone = false;      // from there to the menu
        double unheardAt = 0;      // the last time when the server could not hear of that
        double playTime = 0;       // with his game before him
        std::vector<Sum> wins;     // since the last rest
        std::vector<Sum> payments; // in that time
        double lastBonus = -1000;  // when he was last told of what the day's bonus has added
        std::int64_t ownedBefore = 0;
        std::int64_t chips = 0; // when the server and his phone were last compared, or -1
        int gamesThen = 0;
    };

    void RunFrame();
    void RunLater();
    void After(double seconds, std::function<void()> act);
    void AddFault(std::string kind, std::string details);

    void Look(int player);
    bool IsAtEase(int player) const;
    bool IsHeld(int player) const;
    void JudgeWayOn(int player);
    void NoteAccount(int player);
    void JudgeSeat(int player);
    void JudgeLeaving(int player);
    void CountWins(int player);
    void JudgePurse(int player);
    static std::optional<Sum> FindUnpaid(std::vector<Sum> wins, const std::vector<Sum>& payments);

    void Befall(const Deed& deed);
    void EndGame(std::size_t player, double seconds = 0);
    void OpenServer(int port);
    void BeAway(double seconds);

    const std::filesystem::path folder;
    std::array<Phone, friends> phones;
    Own<GameServer> server;
    std::deque<PhoneNetwork> networks;
    Own<ScriptedPlayer> otherPhone;
    std::array<Watch, friends> watches;
    std::vector<Later> later;
    std::set<std::string> known; // kinds of faults
    double awayUntil = 0;        // the server, for all
    double lastLeave = -1000;    // when one of them may have given up his seat, or lost it to a limit
    bool isClosed = false;       // for maintenance
};
