/*
 * Holds the dictionary against a std::map, looks into the lists it keeps, and feeds it damaged
 * copies of them. Those lists are reached through Json, so _Buckets, _Next, _FreeList and the like
 * have to keep their names there. Read goes the other way and builds a dictionary from such Json,
 * which is where damage has to be noticed. The sizes of the lists are primes, and PrimeHelper is
 * checked by itself at the end.
 */
#include "game/shelf/basics/SerializableDictionary.h"

#include "engine/text/Json.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <random>

namespace {

using testing::ElementsAre;
using Dictionary = SerializableDictionary<std::string, std::string>;

// The caller has to name Error, as no argument gives it. An exception of an unrelated type is not
// caught here and fails the test.
template<class Error>
std::string MessageOf(const std::function<void()>& action) {
    try {
        action();
    } catch (const Error& error) {
        return error.what();
    }
    return "no such error";
}

std::vector<int> NumbersIn(const Json& lists, const char* name) {
    std::vector<int> numbers;
    lists[name].To(numbers);
    return numbers;
}

Dictionary Read(const Json& kept) {
    Dictionary dictionary;
    kept.To(dictionary);
    return dictionary;
}

}

TEST(Dictionary, does_what_a_map_does_and_is_the_same_when_it_is_read_again) {
    // The fixed seed repeats the same steps on each run. With 200 keys for 3000 steps, many are
    // set again, or removed when they are already gone.
    std::mt19937 random(5);
    std::map<std::string, std::string> expected;
    Dictionary dictionary;
    for (int step = 0; step < 3000; ++step) {
        const std::string key = "key" + std::to_string(random() % 200);
        if (random() % 3 == 0) {
            EXPECT_EQ(dictionary.Remove(key), expected.erase(key) == 1);
        } else {
            dictionary.Set(key, std::to_string(step));
            expected[key] = std::to_string(step);
        }
        // The next steps work on the copy that was read, so a link or a free place lost on the way
        // would show later.
        if (step % 100 == 0) dictionary = Read(Json::Parse(Json::Write(dictionary)));
    }
    EXPECT_EQ(dictionary.AsDictionary(), expected);
    EXPECT_EQ(dictionary.Count(), static_cast<int>(expected.size()));
    for (const auto& [key, value] : expected) EXPECT_EQ(dictionary.Get(key), value);
}

TEST(Dictionary, grows_when_it_is_full_and_uses_freed_places_first) {
    Dictionary dictionary;
    const auto kept = [&] { return Json::From(dictionary); };
    EXPECT_THAT(NumbersIn(kept(), "_Buckets"), ElementsAre(-1, -1, -1));
    EXPECT_EQ(kept()["_FreeList"].Whole(), -1);
    std::vector<std::size_t> sizes;
    for (int i = 0; i < 8; ++i) {
        dictionary.Add(std::to_string(i), "x");
        sizes.push_back(NumbersIn(kept(), "_Next").size());
    }
    // The fourth entry finds 3 places full and makes 7, the eighth finds 7 full and makes 17.
    EXPECT_THAT(sizes, ElementsAre(3, 3, 3, 7, 7, 7, 7, 17));
    // The key alone decides; the value beside it is not compared.
    EXPECT_TRUE(dictionary.Remove(Dictionary::Pair("2", "another value")));
    EXPECT_TRUE(dictionary.Remove("5"));
    EXPECT_EQ(kept()["_FreeCount"].Whole(), 2);
    dictionary.Add("new", "x");
    // Place 5 was freed last and is taken first, so the new key stands between 4 and 6. _Count
    // below is still 8, since it counts freed places too.
    EXPECT_THAT(dictionary.Keys(), ElementsAre("0", "1", "3", "4", "new", "6", "7"));
    EXPECT_EQ(kept()["_Count"].Whole(), 8);

    dictionary.Clear();
    EXPECT_EQ(dictionary.Count(), 0);
    EXPECT_EQ(NumbersIn(kept(), "_Next").size(), 17u);
    const std::int64_t version = kept()["_Version"].Whole();
    dictionary.Clear();
    EXPECT_EQ(kept()["_Version"].Whole(), version) << "nothing has changed";
}

TEST(Dictionary, tells_what_is_wrong) {
    Dictionary dictionary;
    dictionary.Add("a", "1");
    EXPECT_EQ(MessageOf<std::invalid_argument>([&] { dictionary.Add("a", "2"); }), "Key already exists: a");
    EXPECT_EQ(dictionary.Get("a"), "1");
    EXPECT_EQ(MessageOf<std::out_of_range>([&] { dictionary.Get("b"); }), "b");
    EXPECT_EQ(dictionary.Get("b", "none"), "none");
    EXPECT_EQ(MessageOf<std::out_of_range>([] { Dictionary(-1); }), "capacity");
    EXPECT_EQ(MessageOf<std::invalid_argument>([] { PrimeHelper::GetPrime(-1); }), "min < 0");

    std::vector<Dictionary::Pair> array(2);
    EXPECT_EQ(MessageOf<std::out_of_range>([&] { dictionary.CopyTo(array, 3); }),
              "index = 3 array.Length = 2");
    // Index 2 is just past the end: it passes the check of the range but leaves no place for the
    // one element.
    EXPECT_EQ(MessageOf<std::invalid_argument>([&] { dictionary.CopyTo(array, 2); }),
              "The number of elements in the dictionary (1) is greater than the available space from index "
              "to the end of the destination array 2.");
    dictionary.CopyTo(array, 1);
    EXPECT_EQ(array[1], Dictionary::Pair("a", "1"));

    auto each = dictionary.GetEnumerator();
    EXPECT_TRUE(each.MoveNext());
    EXPECT_EQ(each.Current().first, "a");
    EXPECT_FALSE(each.MoveNext());
    EXPECT_FALSE(each.MoveNext());
    EXPECT_EQ(each.Current().first, "");
    // Adding made version 1 and this makes 2, while the failed Add counted for nothing. The
    // enumerator still holds 1.
    dictionary.Set("a", "3");
    EXPECT_EQ(MessageOf<std::logic_error>([&] { each.Reset(); }),
              "Enumerator version 1 != Dictionary version 2");
}

TEST(Dictionary, that_was_damaged_is_empty) {
    Dictionary dictionary;
    for (const char* key : {"a", "b", "c", "d", "e"}) dictionary.Add(key, "x");
    dictionary.Remove("b");
    dictionary.Remove("d");
    const Json whole = Json::From(dictionary);
    // If the undamaged Json were refused too, the checks below would prove nothing.
    ASSERT_EQ(Read(whole).Count(), 3);

    const LogLines log;
    std::size_t damages = 0;
    const auto expectEmpty = [&](const Json& damaged) {
        Dictionary read = Read(damaged);
        EXPECT_EQ(read.Get("a", "none"), "none") << damaged.Print();
        EXPECT_EQ(log.lines.size(), ++damages);
        read.Add("new", "y");
        EXPECT_THAT(read.Keys(), ElementsAre("new"));
    };
    for (const char* list : {"_Buckets", "_HashCodes", "_Next", "_Keys", "_Values"}) {
        expectEmpty(Json(whole).Set(list, Json::List()));
    }
    for (const char* number : {"_Count", "_FreeCount", "_FreeList"}) {
        // Of 7 places 5 were used and 2 of these freed, so 6 would still fit the lists but is
        // wrong for all three numbers.
        for (const int wrong : {-7, 6, 1'000'000}) expectEmpty(Json(whole).Set(number, wrong));
    }
    // Every link that points elsewhere: into a circle, another chain, or nowhere.
    for (const auto& [list, size] : {std::pair("_Buckets", 7), {"_Next", 5}}) {
        const std::vector<int> links = NumbersIn(whole, list);
        for (std::size_t i = 0; i < static_cast<std::size_t>(size); ++i) {
            // -1 is the end of a chain, and 7 is just past the last place.
            for (int wrong = -1; wrong < 8; ++wrong) {
                if (wrong == links[i]) continue;
                std::vector<int> changed = links;
                changed[i] = wrong;
                expectEmpty(Json(whole).Set(list, Json::From(changed)));
            }
        }
    }
}

TEST(Primes, are_the_sizes_of_tables) {
    const std::pair<int, int> next[] = {{0, 3}, {3, 3}, {4, 7}, {7199369, 7199369}, {7199370, 7199371}};
    for (const auto& [min, prime] : next) {
        EXPECT_GE(PrimeHelper::GetPrime(min), prime) << min;
        EXPECT_TRUE(PrimeHelper::IsPrime(PrimeHelper::GetPrime(min))) << min;
    }
    std::vector<int> sizes{3};
    while (sizes.size() < 9) sizes.push_back(PrimeHelper::ExpandPrime(sizes.back()));
    // A size is doubled and then raised to a prime: 7 gives 14 and so 17.
    EXPECT_THAT(sizes, ElementsAre(3, 7, 17, 37, 89, 197, 431, 919, 1931));
    // Twice this number does not fit into an int, so growth stops at a largest size.
    EXPECT_EQ(PrimeHelper::ExpandPrime(2'000'000'000), 2146435069);
    // 9 and 25 are squares of primes: they pass for primes if the search for divisors stops short
    // of the root.
    for (const auto& [number, isPrime] :
         {std::pair(2, true), {4, false}, {9, false}, {25, false}, {29, true}}) {
        EXPECT_EQ(PrimeHelper::IsPrime(number), isPrime) << number;
    }
}
