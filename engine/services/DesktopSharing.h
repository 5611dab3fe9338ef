#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/ISharing.h"

#include <vector>

// Puts what is shared on the clipboard, from where the player can paste it anywhere.
class DesktopSharing : public DesktopService, public ISharing {
public:
    std::vector<SharedNote> shared;
    Event<> OnCopied;

    void Share(const SharedNote& note) override;
    void ShareLink(const std::string& provider, const std::string& link) override { Share({provider, link}); }
};
