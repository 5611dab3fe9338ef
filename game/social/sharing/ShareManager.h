#pragma once
#include "game/data/ShareEvent.h"

#include <filesystem>
#include <string>

// Hands a few words, a link and perhaps a picture to the other apps on the phone.
class ShareManager {
public:
    static void Share(const std::string& subject, const std::string& text, const std::string& url,
                      const std::filesystem::path& imagePath = {});
    // In the words that there are for it, or else as an invitation to the game.
    static void Share(ShareEvent event);
};
