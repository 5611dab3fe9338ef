#pragma once
#include "game/social/sharing/ShareManager.h"
#include "game/social/sharing/UIShareButton.h"

// Tells anybody of it, with a few words, through whichever app the player chooses.
class UINativeShareButton : public UIShareButton {
public:
    void ShareLink(ShareEvent event) override { ShareManager::Share(event); }
};
