/*
 * Fills Services with the desktop version of each platform service, under the interface that the
 * game asks for. Advertising, sharing and sign-in also need something of the game on the screen,
 * so they are tied to a card or note before they are handed over. This has to run before code such
 * as ClientBuildInfo asks for IPhone.
 */
#include "game/core/DesktopServices.h"

#include "engine/services/DesktopAdvertising.h"
#include "engine/services/DesktopAnalytics.h"
#include "engine/services/DesktopAttribution.h"
#include "engine/services/DesktopConsent.h"
#include "engine/services/DesktopCrashReports.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopNotifications.h"
#include "engine/services/DesktopPhone.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/services/DesktopRemoteConfig.h"
#include "engine/services/DesktopSharing.h"
#include "engine/services/DesktopSignIn.h"
#include "game/ads/VideoCard.h"
#include "game/services/Services.h"
#include "game/social/sharing/CopiedNote.h"
#include "game/social/signin/SignInCard.h"

#include <utility>

void AddDesktopServices() {
    Services::Add<IPhone>(Make<DesktopPhone>());
    Own<DesktopAdvertising> advertising = Make<DesktopAdvertising>();
    // Has to come before the move below, after which the local variable no longer owns the
    // service.
    advertising->OnCovered.Add(&VideoCard::Open);
    Services::Add<IAdvertising>(std::move(advertising));
    Services::Add<IAnalytics>(Make<DesktopAnalytics>());
    // A second, separate object, told apart from the unnamed one by its key.
    Services::Add<IAnalytics>("engine", Make<DesktopAnalytics>());
    Services::Add<IAttribution>(Make<DesktopAttribution>());
    Services::Add<IConsent>(Make<DesktopConsent>());
    Services::Add<ICrashReports>(Make<DesktopCrashReports>());
    Services::Add<ILinks>(Make<DesktopLinks>());
    Services::Add<IPhoneNotifications>(Make<DesktopNotifications>());
    Services::Add<IPushMessages>(Make<DesktopPushMessages>());
    Services::Add<IRemoteConfig>(Make<DesktopRemoteConfig>());
    Own<DesktopSharing> sharing = Make<DesktopSharing>();
    sharing->OnCopied.Add(&CopiedNote::Open);
    Services::Add<ISharing>(std::move(sharing));
    Own<DesktopSignIn> signIn = Make<DesktopSignIn>();
    // Assigned, not added as a handler like the two above, because the service asks through this
    // one slot.
    signIn->ask = &SignInCard::Ask;
    Services::Add<ISignIn>(std::move(signIn));
}
