#pragma once
#include "engine/scene/Clock.h"
#include "game/match/SelfPlayer.h"
#include "game/minigames/hilo/HiLoBoneProgress.h"
#include "tests/game/fingers/Deed.h"
#include "tests/game/fingers/Glance.h"
#include "tests/game/fingers/Sight.h"
#include "tests/game/match/Referee.h"

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// With what the game begins on a phone.
struct PhoneState {
    std::string folder; // of all that it keeps
    std::string server;
    std::int64_t date = 0; // in the clock's ticks
    std::int64_t seed = 0;
    // The account that its player has already, if any.
    std::string userId;
    std::string userKey;
    std::string token;
    std::string facebookId;
    std::string facebookToken;

    void Fields(FieldList& f) {
        f("folder", folder);
        f("server", server);
        f("date", date);
        f("seed", seed);
        f("userId", userId);
        f("userKey", userKey);
        f("token", token);
        f("facebookId", facebookId);
        f("facebookToken", facebookToken);
    }
};

// The whole game in a process of its own, with a player who plays his matches by himself. Frame by frame it
// does what it is told, and tells what is seen.
class TriedGame : public Host {
public:
    explicit TriedGame(const PhoneState& state);

    void RunFrame(double seconds);
    void Do(const Deed& deed);
    void WakeUp(double secondsAsleep);

    // Since the last time, or an empty text.
    std::string News();

    void AddFault(std::string kind, std::string details = {});

private:
    void TakeAccount(const PhoneState& state);
    void Look();
    void LookForWins();
    void SeeCollected(const HiLoBoneCheckpoint& prize);
    std::string FindWrongBalance() const;
    std::string FindLostGift() const;

    Ref<SceneObject> Find(const std::string& name) const;
    Routine Tap(Ref<SceneObject> control, int times);
    Routine Scratch(Ref<SceneObject> card);
    Routine Glide(int finger, glm::vec2 start, glm::vec2 end, double seconds);
    void Press(const Deed& deed);
    void DragTile(const Deed& deed);
    static void GiveRiches(int which);
    static void SendNote(const std::string& text);

    Own<SelfPlayer> player = Make<SelfPlayer>();
    Referee referee;
    std::vector<Sight::Pressable> pressable;
    std::map<std::string, std::int64_t> wonChips;
    Ref<HiLoBoneProgress> ladder;
    Glance glance;
    std::string lastTold;
    double lastLook = 0;
    std::set<std::string> known; // kinds of faults
    bool hasNews = false;
};
