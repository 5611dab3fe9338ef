/*
 * Counts an advertising's remaining seconds down on a card that outlives scene loads. Open creates
 * the card and gives it the advertising, which Frame then asks anew each time, destroying the card
 * once no seconds are left. Close only tells the advertising; the card itself goes through Frame.
 */
#include "game/ads/VideoCard.h"

#include "engine/input/Keys.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopAdvertising.h"
#include "engine/ui/Text.h"

#include <cmath>

void VideoCard::Fields(FieldList& f) {
    f("seconds", seconds);
    f.Action("Close", &VideoCard::Close);
}

void VideoCard::Open(DesktopAdvertising& advertising) {
    SceneObject& view = Template::Load("UI/VideoCard")->Create();
    Scenes::KeepAcrossLoads(view);
    VideoCard& card = *view.Get<VideoCard>();
    card.advertising = &advertising;
    Keys::Cover(card);
    // Writes the first number at once, so that the template's own text needn't wait for the first
    // Frame to be replaced.
    card.ShowSeconds();
}

void VideoCard::Close() {
    if (advertising) advertising->CloseEarly();
}

void VideoCard::Frame() {
    if (!advertising || advertising->SecondsLeft() == 0) return Object().Destroy();
    ShowSeconds();
}

void VideoCard::ShowSeconds() {
    // Rounded up, so 0.2 seconds left still reads 1.
    seconds->Print("{:.0f}", std::ceil(advertising->SecondsLeft()));
}
