#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "game/basics/LogProvider.h"
#include "game/data/player/AuthData.h"
#include "game/services/CloudServicesInitializer.h"
#include "game/services/Services.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

// Whatever ran before it in this process, a test finds no scene and no service, the game's own resources, and
// the same dice. --gtest_random_seed=7 gives others to all that do not choose theirs. An error in the log
// fails it, unless it has said that it expects one.
class FreshStart : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        judge = Log::AddListener(&ExpectedErrors::Judge);
        Files::SetResourceFolder(resources);
        Template::ForgetAll();
        LogProvider::Factory().Level = level;
        AuthData::I = {};
        CloudServicesInitializer::Release();
        Pointer::SetInputOn(true);
        Pointer::SetSeveralFingers(true);
        Clock::SetScale(1);
        Clock::SetZone("");
        Random::Seed(static_cast<std::uint64_t>(testing::GTEST_FLAG(random_seed)));
    }
    void OnTestEnd(const testing::TestInfo&) override {
        Services::Clear();
        Pointer::SetInputOn(false); // no finger stays down
        Frames::Run(2);             // what was repeated is logged
        TakeDiary();
        Probe::deeds.clear();
        Log::RemoveListener(judge);
        ExpectedErrors::EndTest();
    }

    const std::filesystem::path resources = Files::ResourceFolder();
    const LogLevel level = LogProvider::Factory().Level;
    int judge = 0;
};

}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
    return RUN_ALL_TESTS();
}
