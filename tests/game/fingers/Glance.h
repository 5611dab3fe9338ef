#pragma once
#include "engine/scene/Fields.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What a player has before him, as his game tells it to whoever tries it.
struct Glance {
    struct Fault {
        std::string kind;
        std::string details;

        // The same for faults that differ in their numbers alone.
        static std::string KindOf(std::string_view text) {
            std::string kind;
            for (const char letter : text) {
                const bool isDigit = letter >= '0' && letter <= '9';
                if (!isDigit || !kind.ends_with('#')) kind += isDigit ? '#' : letter;
            }
            return kind;
        }

        void Fields(FieldList& f) {
            f("kind", kind);
            f("details", details);
        }
    };

    std::string state;                 // what he is at
    std::vector<std::string> places;   // screens, windows, dialogs and pages of the store
    std::vector<std::string> controls; // that he can press
    std::string table;                 // changes with whatever happens there
    std::string front;                 // what lies in front of all
    bool isInMenu = false;
    bool isPlaying = false;
    bool isOffline = false;    // at a table without the server
    bool isTryingLuck = false; // in a small game whose prize is paid before it is seen
    bool isTyping = false;
    bool hasLine = false; // as far as he is told
    std::string accountId;
    std::int64_t chips = 0;
    std::int64_t goldBones = 0;
    std::int64_t tokens = 0;
    std::int64_t xp = 0;
    std::string wrongBalance; // one that is shown, and is not his
    std::string lostGift;     // one that waits for him, and that nobody offers
    // --- Since his game has told of itself last
    std::vector<std::int64_t> wins; // chips that were shown as won
    std::vector<Fault> faults;

    bool HasPlace(std::string_view place) const { return std::ranges::find(places, place) != places.end(); }

    void Fields(FieldList& f) {
        f("state", state);
        f("places", places);
        f("controls", controls);
        f("table", table);
        f("front", front);
        f("isInMenu", isInMenu);
        f("isPlaying", isPlaying);
        f("isOffline", isOffline);
        f("isTryingLuck", isTryingLuck);
        f("isTyping", isTyping);
        f("hasLine", hasLine);
        f("accountId", accountId);
        f("chips", chips);
        f("goldBones", goldBones);
        f("tokens", tokens);
        f("xp", xp);
        f("wrongBalance", wrongBalance);
        f("lostGift", lostGift);
        f("wins", wins);
        f("faults", faults);
    }
};
