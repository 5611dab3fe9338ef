/*
 * Turns a click on a text into the terms or the privacy window, by the name of the link at the
 * pointer's horizontal place.
 */
#include "game/ui/texts/DocumentLinks.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

void DocumentLinks::PointerClick(const PointerEvent& event) {
    const float across = Canvas::OwnPoint(Object(), event.position).x;
    // A line is lower than a finger is wide.
    const std::string_view link = Object().Get<Text>()->LinkAt({across, Object().Rectangle().Center().y});
    const Ref<WindowService> windows = Services::Get<WindowService>();
    // A link of any other name opens nothing.
    if (link == "terms") windows->ShowTermsOfServices();
    if (link == "privacy") windows->ShowPrivacyPolicy();
}
