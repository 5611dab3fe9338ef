/*
 * Finds a player's portrait, be it a built-in one, a bot's or a photo from the web, and keeps
 * track of the user's own. FindAvatar answers from what is at hand, ResolveAvatar falls back on a
 * download, and CacheRemoteAvatar keeps the photos in the list that the searches go through.
 * SetUserAvatar stores the user's choice in the preferences and a photo on disk as well; Created
 * and LoadAvatar bring them back at the next start.
 */
#include "game/profile/AvatarInfo.h"

#include "engine/draw/PhotoReader.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("AvatarInfo");

constexpr std::string_view idKey = "AvatarInfo.id";
constexpr std::string_view pathKey = "AvatarInfo.path";

// The addresses come from other players.
constexpr HttpLimits photoLimits{.bytes = 2 << 20};
constexpr int largestPortrait = 512; // pixels; no screen shows a larger one

std::filesystem::path AvatarPath() {
    return Files::DataFolder() / "player_avatar";
}

bool IsOnTheWeb(std::string_view url) {
    return url.starts_with("https://") || url.starts_with("http://");
}

// Its middle, as portraits are round.
Bitmap CutSquare(const Bitmap& photo) {
    // A photo of 1000 by 750 gives a side of 750 and the corner (125, 0). A pixel has 4 bytes,
    // hence side * 4 for a row.
    const int side = std::min(photo.size.x, photo.size.y);
    const glm::ivec2 corner = (photo.size - side) / 2;
    Bitmap square{glm::ivec2(side)};
    for (int y = 0; y < side; ++y) std::copy_n(photo.At(corner.x, corner.y + y), side * 4, square.At(0, y));
    return square;
}

// Halved until the shorter side is below 1024: 4000 by 3000 goes to 2000 by 1500 and then 1000 by
// 750, of which CutSquare leaves 750 by 750. An empty bitmap means that the bytes could not be
// read.
Bitmap ReadPortrait(std::string_view bytes) {
    Bitmap photo = ReadPhoto(bytes);
    if (photo.bytes.empty()) return photo;
    while (std::min(photo.size.x, photo.size.y) >= 2 * largestPortrait) photo = photo.Half();
    return CutSquare(photo);
}

bool IsMatchAgainstBots(IDataService& data) {
    const OfflineRoomData& room = data.OfflineRoom();
    const bool isAtTable = Situation::IsGameState() || Situation::PresentState() == GameState::Loading;
    return isAtTable && !data.Match().IsNetworkGame &&
           (room.DominoType() == DominoMatchType::AllFive || room.IsRobot);
}

}

void AvatarInfoData::Fields(FieldList& f) {
    f("id", id);
    f("path", path);
    f("sprite", sprite);
}

void AvatarInfo::Fields(FieldList& f) {
    f("avatars", avatars);
    f("aiAvatars", aiAvatars);
    f("defaultAvatar", defaultAvatar);
}

void AvatarInfo::Created() {
    // A second instance destroys itself before it gets its services, so Enabled and Started have
    // to ask whether they are there.
    if (I) {
        Object().Destroy();
        return;
    }
    I = this;
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    defaultUserAvatarData = {std::string(defaultAvatarId), {}, defaultAvatar};
    userAvatarData = GetAvatarDataById(Preferences::Text(idKey)); // a photo takes a moment longer
}

void AvatarInfo::Enabled() {
    if (dataService) dataService->Player().OnUpdated.AddForNow(this, &AvatarInfo::TakePlayer);
    if (networkService) networkService->OnChangeAvatar.AddForNow(this, &AvatarInfo::OnAvatarChangeHandler);
}

void AvatarInfo::Started() {
    if (dataService) Start(LoadAvatar());
}

// --- Anybody's

void AvatarInfo::ResolveAvatar(const std::string& playerId, const std::string& avatarId,
                               const std::string& url, const Resolved& onResolved, bool forceDownload) {
    const Ref<Picture> found = FindAvatar(playerId, avatarId, url);
    // Forcing matters for a photo that is in the list already. With an empty url FindPhoto finds
    // none, so a built-in portrait is handed over at once even then.
    const bool isOldPhoto = forceDownload && FindPhoto(&AvatarInfoData::path, url);
    if (found && !isOldPhoto) return onResolved(found);
    Start(DownloadImage(playerId, url, onResolved));
}

// Null means that the photo at url is yet to be fetched; elsewhere the default portrait fills the
// gap. In a match against bots an opponent without a built-in portrait gets one by difficulty,
// whatever his url.
Ref<Picture> AvatarInfo::FindAvatar(const std::string& playerId, const std::string& avatarId,
                                    const std::string& url) const {
    const bool isUser = playerId == dataService->User().userId;
    Ref<Picture> found;
    if (!isUser && IsMatchAgainstBots(*dataService) && !IsLocalAvatar(avatarId)) {
        found = GetAiAvatar(static_cast<int>(dataService->OfflineRoom().Difficulty));
    } else if (url.empty()) {
        found = IsLocalAvatar(avatarId) ? GetLocalAvatar(avatarId) : nullptr;
        if (!found && isUser) found = GetUserAvatar(); // his photo
    } else {
        const Photo* photo = FindPhoto(&AvatarInfoData::path, url);
        return photo ? photo->sprite : nullptr;
    }
    if (!found) logger.Info("avatar == null");
    return found ? found : defaultAvatar;
}

Ref<Picture> AvatarInfo::GetAiAvatar(int difficulty) const {
    const auto index = static_cast<std::size_t>(difficulty);
    return index < aiAvatars.size() ? aiAvatars[index] : nullptr;
}

Ref<Picture> AvatarInfo::GetLocalAvatar(std::string_view id) const {
    const auto found = std::ranges::find(avatars, id, &AvatarInfoData::id);
    return found != avatars.end() && found->sprite ? found->sprite : defaultAvatar;
}

bool AvatarInfo::IsLocalAvatar(std::string_view id) const {
    return std::ranges::find(avatars, id, &AvatarInfoData::id) != avatars.end();
}

// --- Photos

Routine AvatarInfo::DownloadImage(std::string cacheId, std::string url, Resolved onReceived) {
    // The texts are parameters by value because the routine goes on after the call that started it
    // has returned. The limit for the reply is 2 << 20 = 2,097,152 bytes.
    logger.Info("download image, url: {}, cacheId: {}", url, cacheId);
    Ref<Picture> photo;
    if (!cacheId.empty() && IsOnTheWeb(url)) {
        HttpReply reply = co_await Http::Get(url, {}, photoLimits);
        if (reply.IsOk()) photo = CacheRemoteAvatar(cacheId, url, std::move(reply.text));
    }
    onReceived(photo ? photo : defaultAvatar);
}

// One for each player. Another one takes its place, also where it is being shown.
Ref<Picture> AvatarInfo::CacheRemoteAvatar(std::string_view id, std::string_view path, std::string bytes) {
    // Decoded before the list is touched, so that unreadable bytes leave the photo that is there
    // as it was.
    Bitmap bitmap = ReadPortrait(bytes);
    if (bitmap.bytes.empty()) return nullptr;
    const Photo* known = FindPhoto(&AvatarInfoData::path, path);
    if (!known) known = FindPhoto(&AvatarInfoData::id, id);
    Photo& photo = known ? downloadedAvatars[known - downloadedAvatars.data()]
                         : downloadedAvatars.emplace_back(Photo{{std::string(id)}});
    if (!photo.picture) {
        photo.picture = Picture::FromBitmap(path, std::move(bitmap));
    } else if (photo.bytes != bytes) {
        photo.picture->SetBitmap(std::move(bitmap));
    }
    photo.path = path;
    photo.sprite = photo.picture.get();
    photo.bytes = std::move(bytes);
    return photo.sprite;
}

const AvatarInfo::Photo* AvatarInfo::FindPhoto(std::string AvatarInfoData::*key,
                                               std::string_view value) const {
    // An empty value matches nothing, or a search without a url could find a photo that has no
    // path. The pointer holds until the list grows.
    const auto found = std::ranges::find_if(
        downloadedAvatars, [&](const Photo& photo) { return !value.empty() && photo.*key == value; });
    return found == downloadedAvatars.end() ? nullptr : &*found;
}

// --- The player's own

Ref<Picture> AvatarInfo::GetUserAvatar() const {
    return userAvatarData.sprite ? userAvatarData.sprite : defaultAvatar;
}

// Tried in turn as a built-in id, a photo's address and a photo's id. The result refers into those
// lists, so it has to be copied to be kept.
const AvatarInfoData& AvatarInfo::GetAvatarDataById(std::string_view id) const {
    const auto local = std::ranges::find(avatars, id, &AvatarInfoData::id);
    if (local != avatars.end()) return *local;
    const Photo* photo = FindPhoto(&AvatarInfoData::path, id);
    if (!photo) photo = FindPhoto(&AvatarInfoData::id, id);
    return photo ? *photo : defaultUserAvatarData;
}

void AvatarInfo::SetUserAvatar(std::string_view id) {
    userAvatarData = GetAvatarDataById(id);
    SaveAvatar();
    OnAvatarUpdated.Raise();
}

// A photo of his is fetched anew each time, as there may be another one at its address.
void AvatarInfo::OnAvatarChangeHandler() {
    const PlayerData& player = dataService->Player();
    const std::string userId = dataService->User().userId;
    if (userId.empty() && player.avatars.empty()) return; // nobody is signed in
    std::string avatarId, url = player.avatarUrl;
    const auto active = std::ranges::find(player.avatars, true, &PlayerAvatarsData::isActive);
    if (active != player.avatars.end()) {
        avatarId = active->_id;
        url = active->url;
        logger.Info("Found active avatar! [{}] [{}]", avatarId, url);
    }
    // The picture itself is not needed, as SetUserAvatar looks the photo up by userId, the id that
    // the download is given. If the download fails, an older photo under that id stays, or else
    // the default one is taken.
    const auto take = [=, this](Ref<Picture>) { SetUserAvatar(IsLocalAvatar(avatarId) ? avatarId : userId); };
    ResolveAvatar(userId, avatarId, url, {this, take}, true);
}

void AvatarInfo::SaveAvatar() const {
    Preferences::SetText(idKey, userAvatarData.id);
    Preferences::SetText(pathKey, userAvatarData.path);
    // The bytes are written as they came, not as the cut square, since LoadAvatar sends them
    // through CacheRemoteAvatar again. For a built-in portrait no photo is found and the file is
    // left alone.
    const Photo* photo = FindPhoto(&AvatarInfoData::id, userAvatarData.id);
    if (photo && !Files::Write(AvatarPath(), photo->bytes)) logger.Error("the photo cannot be kept");
}

void AvatarInfo::ForgetPhoto() {
    std::error_code error; // there may be none
    std::filesystem::remove(AvatarPath(), error);
}

Routine AvatarInfo::LoadAvatar() {
    if (!std::filesystem::exists(AvatarPath())) co_return;
    co_await Until([this] { return !dataService->User().userId.empty(); });
    std::string id = Preferences::Text(idKey);
    if (!IsLocalAvatar(id)) {
        CacheRemoteAvatar(id, Preferences::Text(pathKey), Files::Read(AvatarPath()).value_or(""));
        // The photo is listed under the stored id but looked up by the present user's. If somebody
        // else has signed in, the ids differ and he gets the default portrait instead of the
        // other's photo.
        id = dataService->User().userId;
    }
    userAvatarData = GetAvatarDataById(id);
    OnAvatarUpdated.Raise();
}
