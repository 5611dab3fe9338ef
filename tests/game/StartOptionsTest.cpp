/*
 * Checks how a command line becomes start options, first by calling the parser and then by
 * starting the built program through a shell. The parser tests need only lists of arguments and
 * look at the parsed fields or at what was logged. The other two run the executable that lies
 * beside the test binary and depend on its exit code. In the last one the test process takes the
 * part of the running game: it has to be switched on before the second process starts, and then
 * collects what that one handed over.
 */
#include "game/core/StartOptions.h"
#include "engine/draw/Bitmap.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopPhone.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/store/Files.h"
#include "game/match/MatchMoment.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <SDL_image.h>
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace {

// Found by way of /proc, so on Linux only, and before main runs. The tests therefore work from any
// current directory, as long as both programs are built into one folder.
const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "pipwright";

std::optional<StartOptions> Parse(std::vector<const char*> arguments) {
    return StartOptions::Parse(arguments);
}

}

TEST(StartOptions, are_read_as_written) {
    const auto options = Parse({"--view",   "UI/Chat",   "--size",       "2400x1080",      "--time",
                                "1.5",      "--tap",     "10,20.5@0.25", "--tap",          "30,40@1",
                                "--drag",   "1,2,3,4@5", "--safe-area",  "88,0,2224,1080", "--picture",
                                "chat.png", "--match",   "draw-4",       "--until",        "blocked"});
    ASSERT_TRUE(options);
    EXPECT_EQ(options->view, "UI/Chat");
    EXPECT_EQ(options->picture, "chat.png");
    EXPECT_EQ(options->size, glm::ivec2(2400, 1080));
    EXPECT_EQ(options->time, 1.5);
    // Two --tap and one --drag share one list in the order written, so the drag is the third. This
    // is an ASSERT because the lines below index into the list.
    ASSERT_EQ(options->taps.size(), 3u);
    EXPECT_EQ(options->taps[0].position, glm::vec2(10, 20.5));
    EXPECT_EQ(options->taps[1].time, 1);
    EXPECT_EQ(options->taps[2].end, glm::vec2(3, 4));
    // The four numbers are left, top, width and height: 88 + 2224 gives the right edge 2312.
    EXPECT_EQ(options->safeArea->Max(), glm::vec2(2312, 1080));
    EXPECT_EQ(options->match->players, 4);
    EXPECT_EQ(options->until->name, "blocked");
    // No argument names this; it follows from the others.
    EXPECT_TRUE(options->isPlayedBySelf);
    // Without arguments there is still a scene to open.
    EXPECT_FALSE(Parse({})->scene.empty());
}

TEST(StartOptions, are_refused_where_they_make_no_sense) {
    // Each entry is one whole command line. Numbers have to be complete and in range: "0x100" has
    // no width, "10,20" no time after an @, and "10@1" only one coordinate.
    const std::vector<std::vector<const char*>> wrong = {
        {"--pictures", "a.png"},  {"--picture"},
        {"--size", "1920"},       {"--size", "0x100"},
        {"--size", "100x100x"},   {"--time", "-1"},
        {"--time", "soon"},       {"--tap", "10,20"},
        {"--tap", "10@1"},        {"--safe-area", "1,2"},
        {"a.png", "--benchmark"}, {"--match", "draw-3"},
        {"--until", "later"},     {"--until", "won"},
        {"--drag", "1,2@5"},      {"--push", "/no/such/file"},
        {"--link", ""},
    };
    for (const auto& arguments : wrong) {
        // New for each command line, so that the count below is of its lines alone.
        const LogLines log;
        EXPECT_FALSE(Parse(arguments)) << arguments.front();
        EXPECT_EQ(log.lines.size(), 1) << "the player is told why, once";
    }
    // A match is given here, so it is the pair that is refused, not an unknown word.
    ExpectError("\"summary\" needs a match");
    EXPECT_FALSE(Parse({"--match", "all-fives-2", "--until", "summary"})) << "only a server's match has one";
}

// The program itself is started, in a folder of its own with a scene of its own.
TEST(StartOptions, give_a_picture_of_a_scene) {
    // The process ID keeps test runs at the same time apart. A hard link cannot cross file
    // systems, hence a folder beside the program.
    const fs::path folder = program.parent_path() / ("picture-test-" + std::to_string(getpid()));
    fs::create_directories(folder);
    fs::create_hard_link(program, folder / "pipwright");
    // The command below does not change the directory, so the program has to find these assets
    // from where it lies itself.
    Files::Write(folder / "assets/scenes/Sea.xml",
                 R"(<scene><object name="camera"><Camera background="#204060"/></object></scene>)");

    const std::string command = fmt::format(
        "{0}/pipwright --scene Sea --size 64x48 --time 0.2 --picture {0}/sea.png", folder.string());
    // Waits until the program has ended, so the picture is complete when it is loaded.
    EXPECT_EQ(std::system(command.c_str()), 0);
    SDL_Surface* picture = IMG_Load((folder / "sea.png").c_str());
    ASSERT_TRUE(picture);
    const Bitmap bitmap(picture);
    SDL_FreeSurface(picture);
    EXPECT_EQ(bitmap.size, glm::ivec2(64, 48));
    // The middle of 64x48. The scene has nothing but a camera, so the background shows there, as
    // red, green and blue; a fourth byte would not be compared.
    const std::uint8_t* pixel = bitmap.At(32, 24);
    EXPECT_EQ(std::vector<int>(pixel, pixel + 3), (std::vector{0x20, 0x40, 0x60}));
    fs::remove_all(folder);
}

// This process is the game that runs.
TEST(StartOptions, hand_links_and_messages_to_the_game_that_has_the_same_data) {
    struct Player : Host {
        std::vector<std::string> got;
        void TakeLink(const std::string& link) { got.push_back(link); }
        void TakeMessage(const PushMessage& message) { got.push_back(message.data.at("bonus")); }
    } player;
    const DataFolder phone;
    Clock::UseSteps();
    // Has to come before the command, or the second process would find no running game to hand
    // anything to.
    EXPECT_TRUE(DesktopPhone::SwitchOn());
    Files::Write(phone.path / "gift.json", R"({"data":{"bonus":"welcome"}})");
    const std::string command = fmt::format("{0} --data {1} --push {1}/gift.json --link https://x/?a=1",
                                            program.string(), phone.path.string());
    // Zero and a return at all mean that the second process passed its things on and ended instead
    // of staying open as a game.
    EXPECT_EQ(std::system(command.c_str()), 0);

    const auto links = Make<DesktopLinks>();
    const auto messages = Make<DesktopPushMessages>();
    // A frame goes by before anybody listens: what came early has to be kept for the listeners
    // added next.
    Frames::Run(1);
    links->OnOpened.Add(&player, &Player::TakeLink);
    messages->OnMessage.Add(&player, &Player::TakeMessage);
    for (int i = 0; i < 20; ++i) Frames::Run(0.1);
    // Which of the two arrives first is left open. Comparing the whole list also shows that
    // neither came twice.
    std::ranges::sort(player.got);
    EXPECT_EQ(player.got, (std::vector<std::string>{"https://x/?a=1", "welcome"}));
}
