#include "game/social/sharing/ShareManager.h"

#include "engine/services/ISharing.h"
#include "game/services/Services.h"

void ShareManager::Share(const std::string& subject, const std::string& text, const std::string& url,
                         const std::filesystem::path& imagePath) {
    Services::Get<ISharing>()->Share({.subject = subject, .text = text + "\n" + url, .picture = imagePath});
}
