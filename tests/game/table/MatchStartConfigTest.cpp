/*
 * Begins a match in each way the game knows and checks that no trace of an earlier match is left
 * in the shared data. Describe turns the state of the match, both rooms and the chosen room into
 * one text, and the text after two matches in a row has to equal the one from a fresh phone. A
 * value that Describe leaves out is not compared, so a new setting of a match has to be added
 * there to be covered.
 */
#include "game/table/MatchStartConfig.h"

#include "game/core/AllClasses.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/table/MatchData.h"
#include "tests/game/data/PlayersPhone.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

RoomFromServerData Offered(std::string name, int players, int wager) {
    RoomFromServerData room;
    // The id has to be made first, because the next line moves the name away.
    room._id = name + " id";
    room.name = std::move(name);
    room.neededPlayersAmount = players;
    room.wager = wager;
    room.prizeMultiplier = static_cast<float>(wager) * 0.9f;
    room.pointsToWinAmount = 150;
    return room;
}

ChallengeData FromFriend() {
    ChallengeData challenge;
    challenge.templateId = "hawaii-2";
    challenge.name = "Hawaii";
    challenge.wager = 2500;
    challenge.prizeMultiplier = 2250;
    return challenge;
}

// Names, wagers and seats differ from one way to the next, so that a value left over shows up in
// the text. The last two are made from the first room, since playing again and a rematch need a
// match to follow.
std::vector<MatchStartConfig> AllWays() {
    const GameplayConstants constants;
    const MatchStartConfig room =
        MatchStartConfig::Room(Offered("Sports Bar", 4, 500), DominoMatchType::AllFive);
    const RoomData::Sample sample = {4, 4, 250, 100, 225, "Rock 'n' Roll", false};
    return {room,
            MatchStartConfig::Room(Offered("Night Club", 2, 1000), DominoMatchType::Draw),
            MatchStartConfig::RecommendedRoom(Offered("Zezeda Rirav", 2, 0)),
            MatchStartConfig::Robot("Zozudo Ruvizi", DominoMatchType::Block),
            MatchStartConfig::Challenge(FromFriend()),
            MatchStartConfig::Tournament(Offered("Regalis", 8, 10000)),
            MatchStartConfig::FirstMatch(constants),
            MatchStartConfig::LessonAgain(constants),
            MatchStartConfig::Return(sample),
            room.PlayAgain(),
            room.Rematch()};
}

std::string Describe(IDataService& data) {
    const MatchData& match = data.Match();
    const OfflineRoomData& offline = data.OfflineRoom();
    std::string text = fmt::format("tutorial {}, challenge {}, revenge {}, rematch {}, online {}, seats {}\n",
                                   match.isTutorial, match.IsChallenge, match.IsRevenge(), match.isRematch,
                                   match.IsNetworkGame, data.RoomsCollection().PlayerCount());
    // The cast gives both pointers the same type, without which the list in the loop could not be
    // deduced. The two rooms are told apart by their order.
    for (const RoomData* room : {&data.Room(), static_cast<RoomData*>(&data.OfflineRoom())}) {
        text += fmt::format("{}, {} points, tournament {}\n", room->ToString(), room->winPoints,
                            room->isTournament);
    }
    return text + fmt::format("game {}, robot {}, bet {}, prize {}, points {}, difficulty {}, room {} {}",
                              static_cast<int>(offline.DominoType()), offline.IsRobot, offline.Bet,
                              offline.prize, offline.WinScore, static_cast<int>(offline.Difficulty),
                              offline.templateId, data.RoomsCollection().chooseRoomData.TemplateId());
}

}

TEST(MatchStartConfig, leaves_nothing_of_one_match_to_the_next_nor_to_the_menu) {
    AddAllClasses();
    // The eleven ways make 121 pairs, including each way after itself.
    for (const MatchStartConfig& next : AllWays()) {
        PlayersPhone newPhone;
        next.Begin(*newPhone.data);
        // What the second match should look like, taken from a phone that has played nothing
        // before.
        const std::string alone = Describe(*newPhone.data);
        for (const MatchStartConfig& last : AllWays()) {
            // A new phone for each pair, or the rest of an earlier pair could hide or cause a
            // difference.
            PlayersPhone phone;
            last.Begin(*phone.data);
            next.Begin(*phone.data);
            EXPECT_EQ(Describe(*phone.data), alone);
        }
        // End needs only the data and not the config that began the match. The inner loop works on
        // its own phones, so this one still has the match that was begun on it.
        MatchStartConfig::End(*newPhone.data);
        const MatchData& match = newPhone.data->Match();
        EXPECT_FALSE(match.isTutorial || match.IsChallenge || match.IsRevenge() || match.IsNetworkGame);
        EXPECT_EQ(newPhone.data->Room().wager + newPhone.data->OfflineRoom().Bet, 0);
        EXPECT_EQ(newPhone.data->Room().sceneName, "");
    }
}
