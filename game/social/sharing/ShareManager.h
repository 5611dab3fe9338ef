#pragma once
#include <filesystem>
#include <string>

// Hands a few words, a link and perhaps a picture to the other apps on the phone.
class ShareManager {
public:
    static void Share(const std::string& subject, const std::string& text, const std::string& url,
                      const std::filesystem::path& imagePath = {});
};
