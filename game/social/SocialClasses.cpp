/*
 * Registers the classes of the social part, each under its own name as a text. AddSocialClasses is
 * the way in: it first calls AddOnlineClasses for events, processors and notifications, and then
 * adds sign-in and registration itself. Nothing is gathered automatically, so a new class needs
 * its header above and a line in one of the two lists.
 */
#include "game/social/SocialClasses.h"

#include "engine/scene/Classes.h"
#include "game/social/online/OnlineEvents.h"
#include "game/social/online/OnlineServices.h"
#include "game/social/online/processors/MessageProcessor.h"
#include "game/social/online/processors/PushProcessors.h"
#include "game/social/online/processors/RewardableProcessor.h"
#include "game/social/online/processors/RoomPromotionProcessor.h"
#include "game/social/registration/AvatarRegistrationIcon.h"
#include "game/social/registration/NextButtonController.h"
#include "game/social/registration/RegistrationControllerB.h"
#include "game/social/registration/RegistrationScreenContainer.h"
#include "game/social/registration/RegistrationVariants.h"
#include "game/social/registration/RegistrationViewB.h"
#include "game/social/registration/SnapScrolling.h"
#include "game/social/registration/UsernameMarkerController.h"
#include "game/social/reminders/NotificationManager.h"
#include "game/social/signin/AppleAuthService.h"
#include "game/social/signin/AppleWrapper.h"
#include "game/social/signin/FacebookWrapper.h"
#include "game/social/signin/GPGWrapper.h"
#include "game/social/signin/GameCenterWrapper.h"
#include "game/social/signin/GuestWrapper.h"
#include "game/social/signin/SignInCard.h"
#include "game/social/signin/SignInPerson.h"
#include "game/social/signin/SocialManager.h"
#include "game/social/signin/TwitterWrapper.h"
#include "game/social/signin/UISocialAuth.h"

namespace {

// The compiler checks the type in a line but not the text beside it, so a misspelt name would
// still build; when a class is renamed, both have to change. The lines are in alphabetical order,
// which makes a missing or doubled one easy to see.
void AddOnlineClasses() {
    Classes::Add<ChallengeFriendProcessor>("ChallengeFriendProcessor");
    // Events come in pairs with their listeners, here and for notifications, texts, addresses and
    // values, so a new kind of event takes two lines.
    Classes::Add<IntEvent>("IntEvent");
    Classes::Add<IntEventListener>("IntEventListener");
    Classes::Add<LocalNotificationRewardProcessor>("LocalNotificationRewardProcessor");
    Classes::Add<MessageProcessor>("MessageProcessor");
    Classes::Add<NewRoomsOfferProcessor>("NewRoomsOfferProcessor");
    Classes::Add<NotificationEvent>("NotificationEvent");
    Classes::Add<NotificationEventListener>("NotificationEventListener");
    Classes::Add<NotificationManager>("NotificationManager");
    Classes::Add<OnlineServices>("OnlineServices");
    Classes::Add<RewardableProcessor>("RewardableProcessor");
    Classes::Add<RoomPromotionProcessor>("RoomPromotionProcessor");
    Classes::Add<ScriptableLocalNotification>("ScriptableLocalNotification");
    Classes::Add<ScriptableNotification>("ScriptableNotification");
    Classes::Add<ScriptableNotificationSettings>("ScriptableNotificationSettings");
    Classes::Add<ServerMessageProcessor>("ServerMessageProcessor");
    Classes::Add<StringEvent>("StringEvent");
    Classes::Add<StringEventListener>("StringEventListener");
    Classes::Add<UriEvent>("UriEvent");
    Classes::Add<UriEventListener>("UriEventListener");
    Classes::Add<ValueEvent>("ValueEvent");
    Classes::Add<ValueEventListener>("ValueEventListener");
}

}

void AddSocialClasses() {
    // Called from here because the unnamed namespace keeps that function out of reach of other
    // files.
    AddOnlineClasses();
    // The class that does the work is added and not IAppleAuthService, which is abstract and of
    // which no object can be made.
    Classes::Add<AppleAuthService>("AppleAuthService");
    // The wrappers are added without any condition on the platform, so their names are known even
    // where a provider cannot be used. Whether one can be is for the wrapper to say, as
    // FacebookWrapper and GuestWrapper do in IsAvailable.
    Classes::Add<AppleWrapper>("AppleWrapper");
    Classes::Add<AvatarRegistrationIcon>("AvatarRegistrationIcon");
    Classes::Add<FacebookWrapper>("FacebookWrapper");
    Classes::Add<GPGWrapper>("GPGWrapper");
    Classes::Add<GameCenterWrapper>("GameCenterWrapper");
    Classes::Add<GuestWrapper>("GuestWrapper");
    Classes::Add<NextButtonController>("NextButtonController");
    // Controllers and views are there in the same three variants, A, B and Default. All are added,
    // since the choice between them is not made here.
    Classes::Add<RegistrationControllerA>("RegistrationControllerA");
    Classes::Add<RegistrationControllerB>("RegistrationControllerB");
    Classes::Add<RegistrationControllerDefault>("RegistrationControllerDefault");
    Classes::Add<RegistrationScreenContainer>("RegistrationScreenContainer");
    Classes::Add<RegistrationViewA>("RegistrationViewA");
    Classes::Add<RegistrationViewB>("RegistrationViewB");
    Classes::Add<RegistrationViewDefault>("RegistrationViewDefault");
    Classes::Add<SignInCard>("SignInCard");
    Classes::Add<SignInPerson>("SignInPerson");
    Classes::Add<SnapScrolling>("SnapScrolling");
    Classes::Add<SocialManager>("SocialManager");
    Classes::Add<TwitterWrapper>("TwitterWrapper");
    Classes::Add<UISocialAuth>("UISocialAuth");
    Classes::Add<UsernameMarkerController>("UsernameMarkerController");
}
