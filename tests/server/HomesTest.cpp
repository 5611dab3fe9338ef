/*
 * Builds two requests from one relay address that differ in their forwarding lines alone, and
 * checks whether Homes::Of gives both the same result.
 */
#include "server/Homes.h"

#include <gtest/gtest.h>

// How a relay may name who comes through it.
TEST(Homes, are_told_apart_as_the_relay_names_them) {
    const Homes homes("X-Forwarded-For");
    // The header is written in lower case here and in mixed case above, so every case also needs
    // the name to be found regardless of case.
    const auto of = [&](const std::vector<std::string>& named) {
        WebRequest request{.address = "127.0.0.1"};
        for (const std::string& line : named) request.headers.push_back({"x-forwarded-for", line});
        return homes.Of(request);
    };
    struct Case {
        std::vector<std::string> one;
        std::vector<std::string> other;
        bool areSame;
    };
    // The last entry of the last line decides, and a port does not count. IPv6 addresses are the
    // same if their first 56 bits are: 0:100 and 0:1ff share them, 0:200 does not. An IPv4 address
    // inside an IPv6 one is compared whole.
    const Case cases[] = {
        {{"1.2.3.4"}, {"1.2.3.5"}, false},
        {{"1.2.3.4"}, {"9.9.9.9, 1.2.3.4"}, true},
        {{"1.2.3.4"}, {"9.9.9.9", "1.2.3.4"}, true}, // a line of the header that a cheat has written himself
        {{"1.2.3.4", "9.9.9.9"}, {"1.2.3.4", "9.9.9.8"}, false},
        {{"1.2.3.4:5000"}, {"1.2.3.4:5001"}, true},
        {{"2001:db8::7"}, {"2001:db8::8"}, true},
        {{"2001:db8::7"}, {"[2001:db8::8]:5000"}, true},
        {{"2001:db8:0:100::7"}, {"2001:db8:0:1ff::7"}, true}, // two networks behind one line
        {{"2001:db8:0:100::7"}, {"2001:db8:0:200::7"}, false},
        {{"::ffff:1.2.3.4"}, {"::ffff:1.2.3.5"}, false},
        {{"::ffff:1.2.3.4"}, {"[::ffff:1.2.3.4]:5000"}, true},
    };
    for (const auto& [one, other, areSame] : cases)
        EXPECT_EQ(of(one) == of(other), areSame) << one.back() << " and " << other.back();
}
