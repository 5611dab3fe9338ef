#include "engine/draw/Picture.h"
#include "engine/draw/PictureIndex.h"
#include "engine/text/Log.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

int errors = 0;

void CountErrors() {
    // The static makes sure that the listener is added once, however often this is called; a
    // second one would count each line twice.
    [[maybe_unused]] static const int listener =
        Log::AddListener([](Log::Level level, std::string_view) { errors += level >= Log::Level::Warning; });
    errors = 0;
}

}

TEST(Picture, is_found_by_its_name_with_its_size_in_units) {
    const Ref<Picture> icon = Picture::Load("icon-chat");
    EXPECT_EQ(icon->Size(), glm::vec2(64));
    EXPECT_EQ(icon, Picture::Load("icon-chat"));
    EXPECT_NE(icon->Part(), Picture::Load("icon-gear")->Part());
}

TEST(Picture, missing_or_broken_has_a_stand_in_and_one_log_line) {
    CountErrors();
    ExpectError("There is no picture \"icon-of-nothing\"");
    const Ref<Picture> missing = Picture::Load("icon-of-nothing");
    EXPECT_GT(missing->Size().x, 0);
    EXPECT_EQ(missing, Picture::Load("icon-of-nothing"));
    EXPECT_EQ(errors, 1);

    // The third has a PNG signature but no image behind it, so a look at the first bytes is not
    // enough.
    const std::string_view brokenPhotos[] = {"", "no picture", "\x89PNG\r\n\x1a\n and then nothing",
                                             "\xff\xd8\xff\xe0"};
    for (const std::string_view photo : brokenPhotos) {
        errors = 0;
        EXPECT_GT(Picture::FromBytes("photo", photo)->Size().x, 0);
        EXPECT_EQ(errors, 1);
    }
}

TEST(PictureIndex, tells_a_broken_file_from_a_whole_one) {
    PictureIndex index;
    index.sheets = {{2048, 512}, {2048, 64}};
    // The 12.5 shows that fractions survive the text form.
    index.entries = {{"card", 0, {4, 8}, {200, 100}, {100, 50}, {10, 10, 12.5, 10}},
                     {"tile", 1, {4, 4}, {8, 8}, {8, 8}}};
    const std::string text = index.Print();

    const std::optional<PictureIndex> read = PictureIndex::Parse(text);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->sheets, index.sheets);
    ASSERT_TRUE(read->Find("card"));
    EXPECT_EQ(read->Find("card")->size, glm::vec2(100, 50));
    EXPECT_EQ(read->Find("card")->slices, glm::vec4(10, 10, 12.5, 10));
    // A name must match as a whole; "card" is not found by a longer one.
    EXPECT_FALSE(read->Find("cards"));

    // Nothing at all, a file cut in the middle, and one with a stray character in front.
    for (const std::string& broken : {std::string(), text.substr(0, text.size() / 2), "x" + text}) {
        EXPECT_FALSE(PictureIndex::Parse(broken)) << broken;
    }
}
