#include "game/social/SocialClasses.h"

#include "engine/scene/Classes.h"
#include "game/social/ChallengeDialogs.h"
#include "game/social/FacebookWrapper.h"
#include "game/social/GuestWrapper.h"
#include "game/social/IAppleAuthService.h"
#include "game/social/OnlineServices.h"
#include "game/social/RegistrationScreenContainer.h"
#include "game/social/SocialManager.h"
#include "game/social/UIShareButton.h"

void AddSocialClasses() {
    Classes::Add<AppleAuthService>("AppleAuthService");
    Classes::Add<ChallengeFriendDialog>("ChallengeFriendDialog");
    Classes::Add<ChallengeInProgressDialog>("ChallengeInProgressDialog");
    Classes::Add<ChallengeStartDialog>("ChallengeStartDialog");
    Classes::Add<FacebookWrapper>("FacebookWrapper");
    Classes::Add<GuestWrapper>("GuestWrapper");
    Classes::Add<OnlineServices>("OnlineServices");
    Classes::Add<RegistrationScreenContainer>("RegistrationScreenContainer");
    Classes::Add<SocialManager>("SocialManager");
    Classes::Add<UIShareButton>("UIShareButton");
}
