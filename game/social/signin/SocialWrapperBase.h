#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/services/ISignIn.h"
#include "game/data/player/StoredAccount.h"

#include <string>
#include <string_view>
#include <vector>

class IDataService;
class ILoadingCoverService;
class IVersionService;
class NetworkService;
struct WebResponse;

// A way to sign in. It counts as active once the player has signed in with it.
class SocialWrapperBase : public Component, public StoredAccount {
public:
    static inline Event<> OnBeforeAuth; // the provider's own sign-in is about to open
    static inline Event<bool> OnAuth;   // a sign-in has ended, and whether it worked
    static inline Event<> OnFailedAuth; // the server does not join it with the account that the player has
    static inline Event<> OnLogout;

    using StoredAccount::SaveInternal;

    // These tell everybody. After a sign-in that failed no cover stays.
    static void sendOnBeforeAuth() { OnBeforeAuth.Raise(); }
    static void sendOnAuth(bool success, NetworkService& networkService);
    static void SendOnFailedAuth();
    static void SendOnLogout() { OnLogout.Raise(); }

    bool ShowToUser = false; // on its button

    virtual std::string_view NetworkId() const = 0;
    virtual bool IsAvailable() const { return false; }
    virtual bool IsActive() const;
    virtual bool CanAuth() const { return true; }
    virtual bool CanPost() const { return false; }
    virtual bool CanInvite() const { return false; }

    using Friends = Callback<const std::optional<std::vector<ISignIn::Account>>&>; // none if nobody can tell
    virtual void Init() {}
    virtual void Auth(const Callback<>&) {}
    virtual void DeleteData();
    virtual void Share(const std::string& /*text*/, const std::string& /*url*/) {}
    virtual void GetFriends(const Friends&) {}
    virtual void GetInvitables(const Friends&) {}

protected:
    void Created() override { Construct(); }
    void Construct();

    // Takes over the profile that the server has sent, and keeps its keys. False if it is none.
    bool TakeProfile(const WebResponse& reply);
    void SaveInternal();
    void TryToIndicateNewUser(const WebResponse& reply);
    virtual void Connect(); // to the server, which has told the account's token
    // What a provider does with the server's answer. The mark is what the player is known by there.
    void CompleteAuth(const WebResponse& reply, std::string_view mark, const Callback<>& after);

    // Into the game, also without an account.
    void LeaveRegistration(bool hasAccount);
    // Asks a new player whether the phone may remind him of the game.
    void OfferReminders();

    Ref<IVersionService> registrationVersionService;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<ILoadingCoverService> loadingCoverService;

private:
    void SetUserIdKey(std::string_view mark);
    void PlayWithoutAccount();
};
