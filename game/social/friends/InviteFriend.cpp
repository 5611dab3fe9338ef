#include "game/social/friends/InviteFriend.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/social/online/OnlineServices.h"
#include "game/social/sharing/ShareManager.h"
#include "game/ui/texts/LocalizationService.h"

void InviteFriend::InviteFriends() {
    AnalyticsManager::FriendsInviteSendEvent();
    const LocalizationService& texts = *LocalizationService::I;
    ShareManager::Share(texts.GetString("app_name"), texts.GetString("menu_action_friends_invite_message"),
                        OnlineServices::Instance->GetShareLink(ShareEvent::Invite));
}
