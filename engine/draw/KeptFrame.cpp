/*
 * Draws a small change into a kept picture of the screen and then copies all of it to the screen.
 * The function passed in has to call Device::SetTarget for the screen itself, since that is what
 * leads it into the picture.
 */
#include "engine/draw/KeptFrame.h"

#include "engine/draw/Device.h"
#include "engine/draw/MeshView.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

namespace {

// What is larger costs less if the whole frame is drawn at once.
constexpr float largestShare = 0.25f;

bool IsSmall(const Rect& part) {
    // On a screen of 1000 by 2000, a part of 500 by 800 is 0.5 * 0.4 = 0.2 and small; 600 by 1000
    // is 0.3 and not.
    const glm::vec2 share = part.size / glm::vec2(Screen::Size());
    return share.x * share.y <= largestShare;
}

}

KeptFrame::KeptFrame() = default;
KeptFrame::~KeptFrame() = default;

void KeptFrame::Draw(const Rect& outdated, void (*draw)()) {
    const bool isTable = !MeshView::Active().empty();
    if (isTable) picture.reset();
    if (isTable || !IsSmall(outdated) || !Device::IsSeen()) {
        // The picture misses this frame, so the next small change has to draw it whole.
        isCurrent = false;
        return draw();
    }
    if (!picture || picture->Size() != Screen::Size()) {
        picture = std::make_unique<RenderTarget>(Screen::Size(), RenderTarget::Edges::Plain);
        isCurrent = false;
    }
    Device::DrawScreenInto(picture.get(), isCurrent ? outdated : Rect{{0, 0}, Screen::Size()});
    draw();
    // Ended before SetTarget, which would otherwise choose the picture again instead of the
    // screen.
    Device::DrawScreenInto(nullptr, {});
    Device::SetTarget(nullptr);
    Device::Replace(*picture);
    Renderer::CountDraw(2);
    isCurrent = true;
}
