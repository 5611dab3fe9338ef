/*
 * Answers who the few fixed test people are and who is whose friend, from two constant tables.
 * Listing people and finding one by his token work only if the object was made for tests. The
 * static questions about friends go by the tables alone, whatever kind of server asks.
 */
#include "server/People.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr Person people[] = {
    {"test-ana", "test-token-of-ana", "Ana"}, {"test-rui", "test-token-of-rui", "Rui"},
    {"test-mia", "test-token-of-mia", "Mia"}, {"test-leo", "test-token-of-leo", "Leo"},
    {"test-kim", "test-token-of-kim", "Kim"},
};

// Leo knows only one of the three, and Kim nobody.
struct Friendship {
    std::string_view one;
    std::string_view other;
};
// A pair stands here once, in either order, since AreFriends tries it both ways round.
constexpr Friendship friendships[] = {
    {"test-ana", "test-rui"},
    {"test-ana", "test-mia"},
    {"test-rui", "test-mia"},
    {"test-mia", "test-leo"},
};

}

std::vector<Person> People::All() const {
    return isForTests ? std::vector(std::begin(people), std::end(people)) : std::vector<Person>();
}

const Person* People::FindByToken(std::string_view token) const {
    const auto person = std::ranges::find(people, token, &Person::token);
    // The pointer leads into the constant table, so nobody has to free it and it stays good while
    // the program runs.
    return isForTests && person != std::end(people) ? person : nullptr;
}

std::vector<Person> People::FriendsOf(std::string_view id) {
    std::vector<Person> friends;
    // Mia gets Ana, Rui and Leo, in the order of the table of people; an unknown id gets an empty
    // list.
    std::ranges::copy_if(people, std::back_inserter(friends),
                         [=](const Person& person) { return AreFriends(id, person.id); });
    return friends;
}

bool People::AreFriends(std::string_view id, std::string_view other) {
    return std::ranges::any_of(friendships, [=](const Friendship& friendship) {
        return (friendship.one == id && friendship.other == other) ||
               (friendship.one == other && friendship.other == id);
    });
}
