#pragma once
#include "engine/text/Log.h"

#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

// The lines logged since it was made, so that a test can see what players' logs would show. While there is
// one, the test judges errors itself.
class LogLines {
public:
    LogLines()
        : listener(
              Log::AddListener([this](Log::Level, std::string_view line) { lines.emplace_back(line); })) {
        ++count;
    }
    ~LogLines() {
        Log::RemoveListener(listener);
        --count;
    }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

    static bool AreRead() { return count > 0; }

    std::vector<std::string> lines;

private:
    static inline int count = 0;

    int listener;
};

// An error in the log fails a test unless it has one of the words that the test expects, and words that did
// not come fail it too.
class ExpectedErrors {
public:
    static void Expect(std::string_view words) { all.push_back({std::string(words)}); }
    static void Judge(Log::Level level, std::string_view line) {
        if (level != Log::Level::Error) return;
        bool isExpected = LogLines::AreRead();
        for (Words& words : all) {
            if (line.find(words.text) == line.npos) continue;
            words.hasCome = isExpected = true;
        }
        if (!isExpected) ADD_FAILURE() << "in the log: " << line;
    }
    static void EndTest() {
        for (const Words& words : all) EXPECT_TRUE(words.hasCome) << "not in the log: " << words.text;
        all.clear();
    }

private:
    struct Words {
        std::string text;
        bool hasCome = false;
    };
    static inline std::vector<Words> all;
};

inline void ExpectError(std::string_view words) {
    ExpectedErrors::Expect(words);
}
