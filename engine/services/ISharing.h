#pragma once
#include <filesystem>
#include <string>

struct SharedNote {
    std::string subject;
    std::string text;
    std::filesystem::path picture = {};
};

// Hands something to the other apps on the phone, of which the player chooses one. Nobody tells what came of
// it.
class ISharing {
public:
    virtual ~ISharing() = default;

    virtual void Share(const SharedNote& note) = 0;
    // On the page of a social network in which the player is signed in.
    virtual void ShareLink(const std::string& provider, const std::string& link) = 0;
};
