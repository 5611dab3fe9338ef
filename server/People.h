#pragma once
#include <string_view>
#include <vector>

// Somebody with an account of Facebook or the like.
struct Person {
    std::string_view id;
    std::string_view token; // only his own phone knows it
    std::string_view name;
};

// Who signs in with another network's account, and who is whose friend there. These few are a test: a card on
// desktops lets a player choose one of them. So they count only on a developer's server.
class People {
public:
    explicit People(bool isForTests) : isForTests(isForTests) {}

    // Nobody if there are only guests here.
    std::vector<Person> All() const;
    // Null if there is none.
    const Person* FindByToken(std::string_view token) const;

    static std::vector<Person> FriendsOf(std::string_view id);
    static bool AreFriends(std::string_view id, std::string_view other);

private:
    const bool isForTests;
};
