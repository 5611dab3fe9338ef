#pragma once
#include "game/match/SelfPlayer.h"
#include "server/GameServer.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/fingers/Deed.h"
#include "tests/game/fingers/Sight.h"
#include "tests/game/fingers/Trial.h"
#include "tests/game/match/Referee.h"
#include "tests/server/ScriptedPlayer.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// The whole game on a new phone, its server and a friend on the same clock. It lets things happen to them,
// and watches that the player can always go on and sees what is true.
class TriedGame : public StartingGame {
public:
    using Fault = Trial::Fault;

    TriedGame();

    // Gives it back as it was done: what cannot be pressed any more is not. Who is patient waits for it a
    // little.
    Deed Do(Deed deed, bool isPatient);

    // --- What there is to see

    const std::vector<Sight::Pressable>& Pressable() const { return pressable; }
    double SecondsWithoutWayOn() const { return Clock::RealTime() - lastChange; }
    bool WasTried(const std::string& name) const { return tried.contains(name); }
    bool IsPlaying() const;
    bool IsTyping() const;
    bool IsInMenu() const;

    // In a few words, the same in each run.
    std::string Describe() const;

    std::vector<Fault> faults;
    std::map<std::string, int> places; // that were seen, and how often he came there
    std::size_t deeds = 0;

    void AddFault(std::string kind, std::string details = {});

private:
    struct Later {
        double time;
        std::function<void()> act;
    };

    void TestBody() override {}

    void RunFrame();
    void Run(double seconds);
    void Look();
    void JudgeWayOn();
    bool IsHeld() const;
    bool MayWait() const;
    void JudgeTable();
    void JudgePurse();
    void LetFriendAnswer();
    void After(double seconds, std::function<void()> act);

    void Start();
    void StartAsKnownPlayer();
    void Kill();
    void RestartServer(double seconds);
    void LookFor(const std::string& name);
    void Tap(const SceneObject& control);
    void Press(const Deed& deed);
    void Glide(int finger, glm::vec2 start, glm::vec2 end, double seconds);
    void DragTile(const Deed& deed);
    void Befall(const Deed& deed);
    Ref<SceneObject> Find(const std::string& name);

    Own<GameServer> server;
    int port = 0;
    bool isClosed = false; // for maintenance
    double awayUntil = 0;
    Own<SelfPlayer> player;
    Own<ScriptedPlayer> mate;    // his friend, on another phone
    Own<ScriptedPlayer> double_; // who signs in to his account elsewhere
    Referee referee;
    std::vector<Later> later;

    std::vector<Sight::Pressable> pressable;
    std::set<std::string> presentPlaces;
    std::string sight;
    double lastLook = 0;
    double lastChange = 0;
    double lastTry = 0;
    double tableQuietSince = 0;
    std::set<std::string> tried; // since something has changed
    std::set<std::string> known; // kinds of faults
};
