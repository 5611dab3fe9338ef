/*
 * Registers the components of the diagnostics, each under a string that is spelled like its class.
 * The strings do not follow when a class is renamed, and the compiler cannot notice a difference.
 * So a new, renamed or removed component has to be brought in line here by hand.
 */
#include "game/diagnostics/DiagnosticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/diagnostics/DeveloperKey.h"
#include "game/diagnostics/DialogsWorkshop.h"
#include "game/diagnostics/logs/SendToChatServiceView.h"
#include "game/diagnostics/logs/SendToChatWebhookView.h"
#include "game/diagnostics/panel/DebugConsole.h"
#include "game/diagnostics/panel/DebugMatchInfoView.h"
#include "game/diagnostics/scene/ChangeQuality.h"
#include "game/diagnostics/scene/FPSDisplay.h"
#include "game/diagnostics/scene/FastDebug.h"

void AddDiagnosticsClasses() {
    Classes::Add<ChangeQuality>("ChangeQuality");
    Classes::Add<DebugConsole>("DebugConsole");
    Classes::Add<DebugMatchInfoView>("DebugMatchInfoView");
    Classes::Add<DeveloperKey>("DeveloperKey");
    Classes::Add<DialogsWorkshop>("DialogsWorkshop");
    Classes::Add<FPSDisplay>("FPSDisplay");
    Classes::Add<FastDebug>("FastDebug");
    Classes::Add<SendToChatServiceView>("SendToChatServiceView");
    Classes::Add<SendToChatWebhookView>("SendToChatWebhookView");
}
