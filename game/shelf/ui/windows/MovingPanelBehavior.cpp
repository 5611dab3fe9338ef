/*
 * Sets the place of a panel once, when the component is created, from the proportions that the
 * screen has at that moment.
 */
#include "game/shelf/ui/windows/MovingPanelBehavior.h"

#include "engine/draw/Screen.h"

namespace {

constexpr float wideScreen = 2; // its width to its height
constexpr glm::vec2 wideMargin{100, 5};

}

void MovingPanelBehavior::Created() {
    const glm::vec2 screen = Screen::Size();
    const glm::vec2 margin = screen.x / screen.y > wideScreen ? wideMargin : glm::vec2(0);
    Place place = panelRect->Place();
    place.size = -2.0f * margin;
    // Shifts the panel by its pivot so that both sides keep the same margin: on a wide screen a
    // pivot of 0.5 gives no offset, and a pivot of 0 gives (100, 5) with a size of (-200, -10).
    place.offset = (1.0f - 2.0f * place.pivot) * margin;
    panelRect->SetPlace(place);
}
