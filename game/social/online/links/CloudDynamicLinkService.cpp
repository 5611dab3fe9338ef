/*
 * Starts listening to ILinks once initialisation has succeeded, and raises what was opened to the
 * receiver's subscribers as a parsed Uri.
 */
#include "game/social/online/links/CloudDynamicLinkService.h"

#include "engine/services/ILinks.h"
#include "engine/text/Log.h"
#include "game/services/Services.h"

// Until it is released, which ends all that it listens to.
void CloudDynamicLinkService::FinalizeInit(bool successful) {
    const Ref<ILinks> links = Services::Get<ILinks>();
    if (successful && links)
        links->OnOpened.AddForNow(this, &CloudDynamicLinkService::OnDynamicLinkReceivedHandler);
}

void CloudDynamicLinkService::OnDynamicLinkReceivedHandler(const std::string& text) {
    // Text that Uri::Read refuses stops here; the log gets its length, not its content.
    if (const std::optional<Uri> link = Uri::Read(text)) {
        receiver.Invoke(*link);
    } else {
        Log::Warning("The game was opened with something that is no link, of {} bytes", text.size());
    }
}
