/*
 * Portraits are resolved against a small web server inside the test, whose Album hands out drawn
 * photos, a page of text and an oversized answer. The fixture fills the album, starts the game
 * object and turns the callback of ResolveAvatar into a plain return value by letting time pass.
 * The tests compare pictures by identity, count visits to the album, and start the game object a
 * second time to see what has been kept.
 */
#include "game/profile/AvatarInfo.h"

#include "engine/draw/PhotoReader.h"
#include "engine/net/WebServer.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Image.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarImage.h"
#include "tests/game/net/OnlinePlayer.h"

#include <SDL_image.h>

namespace {

// Where players keep their photos.
struct Album : Host {
    std::map<std::string, std::string> photos;
    // Counts paths that end in a 404 too, so zero means that the game has not asked at all.
    int visits = 0;

    WebAnswer Show(const WebRequest& request) {
        ++visits;
        return photos.contains(request.path) ? WebAnswer{photos[request.path]} : WebAnswer{.status = 404};
    }
};

struct AvatarInfoTest : OnlinePlayer {
    // Stands before web, which is given its address, so it is destroyed after it.
    Album album;
    WebServer web{{}};
    Ref<AvatarInfo> avatars;

    AvatarInfoTest() {
        web.Answer("/", &album, &Album::Show);
        album.photos["/ana"] = Photo(60, 40);
        album.photos["/bo"] = Photo(20, 20);
        album.photos["/page"] = "<html>Welcome to our hotel</html>";
        album.photos["/huge"] = std::string(3 << 20, 'x');
        StartGame();
    }

    void StartGame() {
        SceneObject& object = SceneObject::New("avatars");
        // Inactive while its fields are filled, so that the component does not start without its
        // default portrait and its list.
        object.SetActive(false);
        avatars = &object.Add<AvatarInfo>();
        avatars->defaultAvatar = Picture::Load("icon-person");
        avatars->avatars = {{"hat", "", Picture::Load("portrait-hat")}};
        object.SetActive(true);
        Wait(0.1);
    }
    // Returns the bytes of a PNG in one colour. The next call overwrites the file, so it is read
    // back at once.
    std::string Photo(int width, int height) const {
        const std::filesystem::path file = folder.path / "photo.png";
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
        SDL_FillRect(surface, nullptr, SDL_MapRGB(surface->format, 200, 100, 50));
        IMG_SavePNG(surface, file.c_str());
        SDL_FreeSurface(surface);
        return Files::Read(file).value();
    }
    // The half second has to suffice for a fetch. Without an answer by then the result is an empty
    // Ref.
    Ref<Picture> Resolve(const std::string& player, const std::string& avatar, const std::string& url) {
        Ref<Picture> found;
        avatars->ResolveAvatar(player, avatar, url, {this, [&](Ref<Picture> portrait) { found = portrait; }});
        Wait(0.5);
        return found;
    }
    std::string At(const std::string& path) const { return web.Address("http") + path; }
};

}

TEST_F(AvatarInfoTest, shows_only_what_can_be_a_photo_and_fetches_it_once) {
    const Ref<Picture> none = avatars->GetDefaultAvatar();
    EXPECT_EQ(Resolve("bo", "hat", ""), Picture::Load("portrait-hat"));
    EXPECT_EQ(Resolve("bo", "unknown", ""), none);
    for (const std::string& url :
         {At("/nobody"), At("/page"), At("/huge"), std::string("file:///etc/passwd")})
        EXPECT_EQ(Resolve("bo", "", url), none) << url;

    // 60 by 40 is cut to a square of its shorter side, 40 by 40.
    const Ref<Picture> photo = Resolve("bo", "", At("/ana"));
    EXPECT_EQ(photo->Size(), glm::vec2(40)) << "its middle";
    album.visits = 0;
    EXPECT_EQ(Resolve("bo", "", At("/ana")), photo);
    EXPECT_EQ(album.visits, 0);
}

TEST_F(AvatarInfoTest, that_comes_late_is_not_shown_in_place_of_another_player) {
    Image& image = SceneObject::New("seat").Add<Image>();
    AvatarImage& seat = AvatarImage::On(image);
    // Bo's photo has to be fetched, while hugo's hat is at hand. The wait lets the photo arrive
    // after the seat has passed to hugo.
    seat.Show("bo", "", At("/bo"));
    seat.Show("hugo", "hat", "");
    Wait(0.5);
    EXPECT_EQ(image.picture, Picture::Load("portrait-hat"));
}

TEST_F(AvatarInfoTest, of_the_player_is_there_at_the_next_start_before_his_profile) {
    data.Player().avatars = {{._id = "own", .url = At("/ana"), .isActive = true}};
    data.Player().OnUpdated.Raise(data.Player());
    Wait(0.5);
    EXPECT_EQ(avatars->GetUserAvatar()->Size(), glm::vec2(40));
    EXPECT_EQ(Resolve(data.User().userId, avatars->GetUserAvatarId(), ""), avatars->GetUserAvatar());

    avatars->Object().DestroyNow();
    // With an empty album the server answers 404, so at the second start the photo can only come
    // from what the first has kept.
    album.photos.clear();
    StartGame();
    EXPECT_EQ(avatars->GetUserAvatar()->Size(), glm::vec2(40));
}
