/*
 * Shows a fraction of time as the length and colour of a ring. Created() makes the stored colours
 * vivid once, and GetColorForLerp() mixes them.
 */
#include "game/match/hud/PlayerHalo.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Panel.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace {

constexpr float vividness = 3; // of the colours, which are stored pale

Color Vivid(const Color& color) {
    const auto [least, most] = std::minmax({color.r, color.g, color.b});
    // Greys and black have no saturation, by which the factor is divided below.
    if (most <= 0 || most == least) return color.WithAlpha(1);
    const float saturation = (most - least) / most;
    // For 0.8, 0.6, 0.6 the saturation is 0.25 and the factor 3, which gives 0.8, 0.2, 0.2. The
    // cap keeps the parts from falling below zero.
    const float factor = std::min(saturation * vividness, 1.0f) / saturation;
    const auto spread = [&](float part) { return most - (most - part) * factor; };
    return {spread(color.r), spread(color.g), spread(color.b), 1};
}

}

void PlayerHalo::Fields(FieldList& f) {
    f("halo", halo);
    f("greenColor", greenColor);
    f("yellowColor", yellowColor);
    f("redColor", redColor);
}

void PlayerHalo::Created() {
    for (Color* color : {&greenColor, &yellowColor, &redColor}) *color = Vivid(*color);
    canvas = Canvas::Of(Object());
}

Color PlayerHalo::GetColorForLerp(float fillAmount) const {
    // 0.25 lies midway between red and yellow, 0.75 midway between yellow and green.
    if (fillAmount <= 0.5f) return Lerp(redColor, yellowColor, std::clamp(2 * fillAmount, 0.0f, 1.0f));
    return Lerp(yellowColor, greenColor, std::clamp(2 * (fillAmount - 0.5f), 0.0f, 1.0f));
}

// Its end moves by whole pixels, and takes the colour along: so most frames of a turn show nothing new.
void PlayerHalo::SetFillAmount(float fillAmount) {
    const float pixels = glm::pi<float>() * halo->Object().Size().x * (canvas ? canvas->PixelsPerUnit() : 1);
    // Rounded up, so the ring is empty only at zero: of 300 pixels, 0.501 fills 151.
    const float seen = pixels > 0 ? std::ceil(fillAmount * pixels) / pixels : fillAmount;
    halo->fraction = seen;
    halo->color = GetColorForLerp(seen);
}

void PlayerHalo::ResetHalo() {
    halo->color = greenColor.WithAlpha(0);
}
