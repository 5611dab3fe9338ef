#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <string_view>
#include <vector>

class IDataService;
class NetworkService;
class PlayerData;

struct AvatarInfoData {
    std::string id;   // the server's, or that of the player whose photo it is
    std::string path; // where a photo came from
    Ref<Picture> sprite;

    void Fields(FieldList& f);
};

// Every player's portrait: one of those that come with the game, or a photo from elsewhere, which is fetched
// once. It also remembers the player's own, so that he sees it before the server has answered.
//
// Who shows somebody's portrait puts an AvatarImage on the image and leaves the rest to it.
class AvatarInfo : public Component {
public:
    using Resolved = Callback<Ref<Picture>>;

    static constexpr std::string_view defaultAvatarId = "__default__";
    static inline Ref<AvatarInfo> I;
    static inline Event<> OnAvatarUpdated; // the player's own

    std::vector<AvatarInfoData> avatars; // that come with the game
    std::vector<Ref<Picture>> aiAvatars; // of bots, by their difficulty
    Ref<Picture> defaultAvatar;

    // Tells the portrait at once, or when it has come. A bot without one of its own looks as strong as it is.
    void ResolveAvatar(const std::string& playerId, const std::string& avatarId, const std::string& url,
                       const Resolved& onResolved, bool forceDownload = false);

    // The same if it can be told at once, else none: a photo that has to be fetched.
    Ref<Picture> FindAvatar(const std::string& playerId, const std::string& avatarId,
                            const std::string& url) const;

    Ref<Picture> GetUserAvatar() const;
    const std::string& GetUserAvatarId() const { return userAvatarData.id; }
    Ref<Picture> GetDefaultAvatar() const { return defaultAvatar; }
    Ref<Picture> GetAiAvatar(int difficulty) const; // none if there is no such bot
    Ref<Picture> GetLocalAvatar(std::string_view id) const;
    bool IsLocalAvatar(std::string_view id) const; // one that comes with the game

    void SetUserAvatar(std::string_view id);
    static void ForgetPhoto(); // of a player whose account has ended

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;

private:
    // What was fetched stays, in its own file format too.
    struct Photo : AvatarInfoData {
        Own<Picture> picture;
        std::string bytes;
    };

    const AvatarInfoData& GetAvatarDataById(std::string_view id) const;
    const Photo* FindPhoto(std::string AvatarInfoData::*key, std::string_view value) const;

    Routine DownloadImage(std::string cacheId, std::string url, Resolved onReceived);
    // None if it is no picture.
    Ref<Picture> CacheRemoteAvatar(std::string_view id, std::string_view path, std::string bytes);

    void TakePlayer(const PlayerData&) { OnAvatarChangeHandler(); }
    void OnAvatarChangeHandler();
    Routine LoadAvatar();
    void SaveAvatar() const;

    std::vector<Photo> downloadedAvatars;
    AvatarInfoData defaultUserAvatarData;
    AvatarInfoData userAvatarData;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
