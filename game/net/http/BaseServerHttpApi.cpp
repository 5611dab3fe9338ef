/*
 * Asks for the settings, with the game's version encoded for the query.
 */
#include "game/net/http/BaseServerHttpApi.h"

#include "engine/App.h"
#include "engine/net/Url.h"

SettingsServerHttpApi::SettingsServerHttpApi() {
    route = "/init?version=" + Url::Encode(App::Version());
}
