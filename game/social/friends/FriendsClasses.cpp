/*
 * Registers the friends' list and its rows, the portrait, the invitation and the challenge dialogs
 * with the component that opens them, each under a text name. A new component here needs its own
 * line before a template can name it; the order of the lines does not matter, as none uses
 * another.
 */
#include "game/social/friends/FriendsClasses.h"

#include "engine/scene/Classes.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "game/social/friends/ChallengeFriendCall.h"
#include "game/social/friends/ChallengeFriendsWindowBehavior.h"
#include "game/social/friends/FriendPanel.h"
#include "game/social/friends/FriendPortrait.h"
#include "game/social/friends/FriendsList.h"
#include "game/social/friends/InviteFriend.h"

void AddFriendsClasses() {
    Classes::Add<ChallengeFriendCall>("ChallengeFriendCall");
    Classes::Add<ChallengeFriendDialog>("ChallengeFriendDialog");
    Classes::Add<ChallengeFriendsWindowBehavior>("ChallengeFriendsWindowBehavior");
    Classes::Add<ChallengeInProgressDialog>("ChallengeInProgressDialog");
    Classes::Add<ChallengeStartDialog>("ChallengeStartDialog");
    Classes::Add<FriendPanel>("FriendPanel");
    Classes::Add<FriendPortrait>("FriendPortrait");
    Classes::Add<FriendsList>("FriendsList");
    Classes::Add<InviteFriend>("InviteFriend");
}
