/*
 * Records the invitation for analytics, then hands the Invite event to sharing.
 */
#include "game/social/friends/InviteFriend.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/social/sharing/ShareManager.h"

void InviteFriend::InviteFriends() {
    AnalyticsManager::FriendsInviteSendEvent();
    ShareManager::Share(ShareEvent::Invite);
}
