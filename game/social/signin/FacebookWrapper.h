#pragma once
#include "game/social/signin/SocialWrapperBase.h"

#include <optional>

// Signs in with the player's account at Facebook, where his friends are, and shares links there.
class FacebookWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "fb"; }
    bool IsAvailable() const override { return true; }
    bool CanPost() const override { return true; }
    std::string AppId() const; // what Facebook calls the game

    // Facebook has to start before it is asked for anything. Who comes earlier waits, and of several sign-ins
    // the first one.
    void Init() override { InitAndDo({}); }
    void InitAndDo(const Callback<>& action);
    void ActivateApp(); // the player has come to the game, or back to it
    void SetAuthorizationTracking(bool enabled);

    // Nobody signs in without his e-mail. If he has kept it back, he is asked whether to try again.
    void Auth(const Callback<>& after) override;
    void ReAuth();
    void DeleteData() override;
    // For who has an account here already: it gets another way in.
    AsyncResult<bool> Link();

    void Share(const std::string& text, const std::string& url) override;
    // Signs in to Facebook if need be, but not to the game. Nobody is found if that fails.
    void GetFriends(const Friends& after) override;
    void GetInvitables(const Friends& after) override { GetFriends(after); }

protected:
    void Created() override;
    void Enabled() override;
    void Paused(bool isPaused) override;
    void Connect() override;

private:
    Routine WaitAndDo(Callback<> action);
    Routine SignIn();
    Routine AskForEmail();
    Routine LinkAccount(AsyncResult<bool> isLinked);
    Routine getFriendsInternal(Friends after);

    std::optional<AsyncResult<>> start;
    Callback<> afterAction; // of the last sign-in
    bool isSignInWaiting = false;
    bool isEmailAsked = false;
};
