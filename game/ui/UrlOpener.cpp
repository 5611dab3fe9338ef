/*
 * Passes the address on to the phone service, which opens it.
 */
#include "engine/services/IPhone.h"
#include "game/services/Services.h"
#include "game/ui/IUrlOpener.h"

void UrlOpener::OpenURL(const std::string& url) {
    Services::Get<IPhone>()->OpenLink(url);
}
