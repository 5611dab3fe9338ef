#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Event.h"
#include "game/basics/SecretValues.h"
#include "game/data/IData.h"
#include "game/data/goods/CurrencyType.h"
#include "game/data/player/ProfileInfoServer.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

// The player's account: who he is for the server, what he owns of the three currencies, and how many matches
// he has played. The server's profile fills it. It is kept on this device for a start without the server.
class UserData : public IData {
public:
    UserData();

    Event<const UserData&> OnUpdated;

    std::string userId;
    std::string userKey;
    std::uint64_t dominoChipsAmount = 0;
    GamesInfo gamesAmount;
    float nextCollectNowIn = 0; // seconds until the free chips can be collected again
    std::string country;
    std::map<std::string, int, std::less<>> achievements;
    std::string roomId;     // of a match that still runs
    std::string templateId; // the room template of that match
    bool freeToken = false; // one is waiting
    bool rateUs = false;
    bool noAds = false;
    bool hideBannerAds = false;
    bool isGotApologizesTokens2022 = false;
    std::int64_t lastFreeTokenIssuedAt = 0; // seconds since 1970, UTC
    std::string version;                    // of the game with which the account was registered
    bool vip = false;
    bool isNewUser = false; // just registered; not kept

    // The sign-in token that the server has issued.
    const std::string& ServerToken() const { return serverToken; }
    void SetServerToken(std::string_view token);

    // A negative number is refused with an error.
    int GoldBonesAmount() const { return goldBonesAmount; }
    void SetGoldBonesAmount(int amount);
    int TokensAmount() const { return tokensAmount; }
    void SetTokensAmount(int amount);
    float StarterPack() const { return starterPack; } // above 0 while the starter pack is offered
    void SetStarterPack(float value);

    bool IsFacebookSignIn() const;
    void SetFacebookSignIn(bool isSignedIn);

    // --- What this device remembers of the player, kept at once

    bool AlreadyRegistered() const { return stored.Get<bool>("alreadyRegistered"); }
    void SetAlreadyRegistered(bool value) { stored.Keep("alreadyRegistered", value); }
    bool SignUpAfterABTestOnStoreFlow() const { return stored.Get<bool>("signUpAfterABTestOnStoreFlow"); }
    void SetSignUpAfterABTestOnStoreFlow(bool value) { stored.Keep("signUpAfterABTestOnStoreFlow", value); }

    // The setters tell that a tip has been shown.
    bool ShowRoomscrollTip() const { return IsTipDue("tipRoomScroll"); }
    void SetShowRoomscrollTip(bool isShown) { stored.Keep("tipRoomScroll", isShown); }
    bool ShowStoreTip() const { return IsTipDue("tipStore"); }
    void SetShowStoreTip(bool isShown) { stored.Keep("tipStore", isShown); }
    bool ShowFreechipsTip() const { return IsTipDue("tipFreechips"); }
    bool ShowFreechipsNotification() const { return stored.Get<bool>("tipFreechips"); }
    void SetShowFreechipsNotification(bool isShown) { stored.Keep("tipFreechips", isShown); }

    bool ShowFirstFreeToken() const { return stored.Get("showFirstFreeToken", true); }
    void SetShowFirstFreeToken() { stored.Keep("showFirstFreeToken", false); }

    // When the first profile was taken on this device, or the first one after an account was deleted. Now,
    // if there was none yet.
    Clock::Utc RegistrationDate() const;
    void SetRegistrationDate(Clock::Utc date);

    // --- Questions

    // Whether he registered with this version of the game or a later one. Only the second number counts: 59
    // in 1.59.2.
    bool IsRegisteredSince(int minorVersion) const;
    bool HasAnyToken() const { return freeToken || HasCurrencyToken(); }
    bool HasCurrencyToken() const { return tokensAmount > 0; }
    bool CheckMoney(CurrencyType type, int count) const;
    // True at most once a day, at the first question, if a free token is waiting.
    bool ShowFreeToken() const;
    // Negative once it has come.
    Clock::Ticks TimeToNextFreeToken() const;

    // --- Loading and saving

    void SetValues(const ProfileInfoServer& profile);
    // The achievements from the text of a profile message.
    void FillAchievements(std::string_view resourceJson);

    void SaveOffline();
    // Takes over what was saved last, and gives its token for the main connection.
    const std::string& LoadOffline();
    // The token for the next LoadOffline.
    void SetServerTokenForOffline(std::string_view token) { stored.Set("serverToken", std::string(token)); }

    void Reset() override;

    // What is kept, but for the achievements.
    void Fields(FieldList& f);

private:
    bool IsTipDue(std::string_view key) const {
        return SignUpAfterABTestOnStoreFlow() && !stored.Get<bool>(key);
    }
    void ServerTokenFix();
    void LoadAchivementsFromPreferences();

    std::string serverToken;
    int goldBonesAmount = 0;
    int tokensAmount = 0;
    float starterPack = 0;
    bool isFacebookSignIn = false;

    SecretValues stored{"UserData"};
};
