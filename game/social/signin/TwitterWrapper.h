#pragma once
#include "game/social/signin/SocialWrapperBase.h"

// Nobody signs in with it: it only tells others what the player wants to share.
class TwitterWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "tw"; }
    bool IsAvailable() const override { return true; }
    bool CanAuth() const override { return false; }
    bool CanPost() const override { return true; }
    void Share(const std::string& text, const std::string& url) override;
};
