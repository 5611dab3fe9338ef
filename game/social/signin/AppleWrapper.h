#pragma once
#include "game/social/signin/IAppleAuthService.h"
#include "game/social/signin/SocialWrapperBase.h"

#include <string>

struct ErrorResponse {
    static constexpr std::string_view userCancelledAuthorize = "1001";
};

// Signs in with the account of the phone's maker.
class AppleWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "apple"; }
    bool IsAvailable() const override;
    void Auth(const Callback<>& after) override;

private:
    void SignIn(const ISignIn::Account& account);
    void LoginErrorHandler(const std::string& error);

    Callback<> postAction; // of the last sign-in that had one
};
