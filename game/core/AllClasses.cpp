/*
 * Gathers the class registrations of the engine and of the game into one call. The interface and
 * world classes go first, then two engine classes one by one, and then a function for each part of
 * the game. A new part needs its header included here and its function called below, while a new
 * class in an existing part belongs in that part's own function, as in AddCoreClasses.
 */
#include "game/core/AllClasses.h"

#include "engine/draw/WorldClasses.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Classes.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/InterfaceClasses.h"
#include "game/ads/AdsClasses.h"
#include "game/analytics/AnalyticsClasses.h"
#include "game/basics/BasicsClasses.h"
#include "game/core/CoreClasses.h"
#include "game/daily/DailyClasses.h"
#include "game/data/DataClasses.h"
#include "game/diagnostics/DiagnosticsClasses.h"
#include "game/match/MatchClasses.h"
#include "game/menu/MenuClasses.h"
#include "game/minigames/MiniGamesClasses.h"
#include "game/profile/ProfileClasses.h"
#include "game/profile/screen/PlayerScreenClasses.h"
#include "game/ratings/RatingsClasses.h"
#include "game/results/ResultsClasses.h"
#include "game/rewards/RewardsClasses.h"
#include "game/scenery/SceneryClasses.h"
#include "game/services/ServicesClasses.h"
#include "game/shelf/ShelfClasses.h"
#include "game/social/SocialClasses.h"
#include "game/social/friends/FriendsClasses.h"
#include "game/social/sharing/SharingClasses.h"
#include "game/store/StoreClasses.h"
#include "game/tournament/TournamentClasses.h"
#include "game/tutorial/TutorialClasses.h"
#include "game/ui/UiClasses.h"
#include "game/ui/theme/ThemeClasses.h"
#include "game/ui/windows/WindowClasses.h"

void AddAllClasses() {
    AddInterfaceClasses();
    AddWorldClasses();
    // These two are added directly, not through a function that registers a group.
    Classes::Add<Animator>("Animator");
    Classes::Add<SoundSource>("SoundSource");
    // From here on come the parts of the game, in alphabetical order of their functions, which
    // makes a missing one easy to notice.
    AddAdsClasses();
    AddAnalyticsClasses();
    AddBasicsClasses();
    AddCoreClasses();
    AddDailyClasses();
    AddDataClasses();
    AddDiagnosticsClasses();
    AddFriendsClasses();
    AddMatchClasses();
    AddMenuClasses();
    AddMiniGamesClasses();
    AddPlayerScreenClasses();
    AddProfileClasses();
    AddRatingsClasses();
    AddResultsClasses();
    AddRewardsClasses();
    AddSceneryClasses();
    AddServicesClasses();
    AddSharingClasses();
    AddShelfClasses();
    AddSocialClasses();
    AddStoreClasses();
    AddThemeClasses();
    AddTournamentClasses();
    AddTutorialClasses();
    AddUiClasses();
    AddWindowClasses();
}
