#include "game/match/hud/PlayerHalo.h"

#include "engine/ui/Panel.h"

#include <algorithm>

namespace {

constexpr float vividness = 3; // of the colours, which are stored pale

Color Vivid(const Color& color) {
    const auto [least, most] = std::minmax({color.r, color.g, color.b});
    if (most <= 0 || most == least) return color.WithAlpha(1);
    const float saturation = (most - least) / most;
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
}

Color PlayerHalo::GetColorForLerp(float fillAmount) const {
    if (fillAmount <= 0.5f) return Lerp(redColor, yellowColor, std::clamp(2 * fillAmount, 0.0f, 1.0f));
    return Lerp(yellowColor, greenColor, std::clamp(2 * (fillAmount - 0.5f), 0.0f, 1.0f));
}

void PlayerHalo::SetFillAmount(float fillAmount) {
    halo->fraction = fillAmount;
    halo->color = GetColorForLerp(fillAmount);
}

void PlayerHalo::ResetHalo() {
    halo->color = greenColor.WithAlpha(0);
}
