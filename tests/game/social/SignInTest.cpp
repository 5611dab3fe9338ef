/*
 * Checks what is kept of a sign-in, what is sent of it, and who hears about tracking. The first
 * test stores the details of a user and a guest, restarts on the same data folder and reads them
 * back, then searches the raw files for them. The second turns plain data into a query string and
 * needs no game, while the last runs one and looks into its desktop sign-in service.
 */
#include "game/ads/IOSAuthorizationTrackingInitializer.h"
#include "game/data/player/AuthData.h"
#include "game/social/signin/GuestWrapper.h"
#include "tests/game/core/RunningGame.h"

TEST(SignIn, survives_a_restart_and_is_enciphered_on_the_device) {
    const DataFolder folder;
    SocialWrapperBase::SaveInternal("key-of-ana", "ana", "token-of-ana");
    GuestWrapper::Store({"guest-of-ana", "Ana"});
    folder.Restart();
    EXPECT_EQ(SocialWrapperBase::GetToken(), "token-of-ana");
    EXPECT_EQ(SocialWrapperBase::GetUserKey(), "key-of-ana");
    EXPECT_EQ(SocialWrapperBase::GetUserId(), "ana");
    EXPECT_EQ(GuestWrapper::StoredUser(), "guest-of-ana");
    // The walk also meets folders; whatever cannot be read as a file counts as empty text here.
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder.path)) {
        const std::string bytes = Files::Read(file).value_or("");
        for (const char* secret : {"token-of-ana", "key-of-ana", "guest-of-ana"}) {
            EXPECT_EQ(bytes.find(secret), std::string::npos) << secret << " in " << file.path();
        }
    }

    // The second restart shows that the removal reached the folder, and not just the values in
    // memory.
    SocialWrapperBase::DeleteInternal();
    GuestWrapper::ClearStoredUser();
    folder.Restart();
    EXPECT_EQ(SocialWrapperBase::GetToken() + SocialWrapperBase::GetUserKey() +
                  SocialWrapperBase::GetUserId() + GuestWrapper::StoredUser(),
              "");
}

TEST(SignIn, asks_the_server_with_all_that_is_known) {
    EXPECT_EQ(AuthDataExtension::ToUrl({}), "");
    // queryParams goes in as it stands, since its "=" must survive, but a user name is encoded:
    // "&" becomes %26 and a space %20.
    EXPECT_EQ(AuthDataExtension::ToUrl({.queryParams = "appId=5", .userName = "Bo & Ana"}),
              "?appId=5&userName=Bo%20%26%20Ana");
    EXPECT_EQ(AuthDataExtension::ToUrl({"t", "q=1", "hat", "Bo", "b", "a"}),
              "?token=t&q=1&avatarId=hat&userName=Bo&flow=b&mainscreenFlow=a");
}

TEST_F(RunningGame, facebook_hears_whether_the_player_may_be_followed) {
    BeginAsAna();
    Run(1);
    const auto& signIn = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>());
    // No entry may exist before there is an answer, which is different from a refusal stored as
    // false.
    EXPECT_FALSE(signIn.tracking.contains("fb"));
    for (const bool isAllowed : {true, false}) {
        IOSAuthorizationTrackingInitializer::I->NotifyTrackingResult(isAllowed);
        EXPECT_EQ(signIn.tracking.at("fb"), isAllowed);
    }
}
