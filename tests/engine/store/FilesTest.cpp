#include "engine/store/Files.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace {

// Made before all else in this program, it ends after all else.
struct LastThread {
    bool isReading = false;
    ~LastThread() {
        if (isReading) std::_Exit(exists(Files::ResourceFolder() / "pictures") ? EXIT_SUCCESS : EXIT_FAILURE);
    }
};
[[gnu::init_priority(101)]] LastThread lastThread;

}

TEST(Files, are_found_until_the_last_thread_has_ended) {
    const auto endProgram = [] {
        lastThread.isReading = true;
        std::exit(EXIT_FAILURE);
    };
    EXPECT_EXIT(endProgram(), testing::ExitedWithCode(EXIT_SUCCESS), "");
}
