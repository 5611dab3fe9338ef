#pragma once
#include "engine/scene/Clock.h"
#include "game/menu/cards/IScrollableElement.h"
#include "game/menu/cards/ScrollRectWithAdditionalEvent.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

// How the blocks of a row stand, in units of the interface.
struct ScrollableMenuLayoutOptionData {
    float SpacingBetweenObject = 0;
    float ObjectSize = 0;     // the width of a block
    float MinObjectScale = 1; // of a block beside the middle one, and beyond
    float MaxObjectScale = 1; // in the middle

    void Fields(FieldList& f) {
        f("SpacingBetweenObject", SpacingBetweenObject);
        f("ObjectSize", ObjectSize);
        f("MinObjectScale", MinObjectScale);
        f("MaxObjectScale", MaxObjectScale);
    }
};

// A row of large blocks that always comes to rest with one of them in the middle. A slow drag ends at the
// nearest block, a swipe leads one or two blocks on. What a block in the middle means is the block's affair.
template<class T>
class ScrollableMenu : public Component {
public:
    bool isActive = false; // or its blocks keep their sizes

    const std::vector<Ref<T>>& Blocks() const { return allContents; }
    Ref<T> CurrentCenteredElement() const { return currentCenteredElement; }

    void Init() {
        BaseInit();
        ResetPosition();
    }
    // The blocks' sizes follow from their distances to the middle.
    void ResetPosition();
    // Brings a block into the middle, at once or as a movement.
    void ScrollToElement(Ref<T> target, bool scrollFast);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

    void BaseInit();
    // Brings the list of blocks up to date before they are laid out.
    virtual void FillContent() = 0;
    Ref<T> FindClosest() const;

    std::vector<Ref<T>> allContents; // from left to right
    Ref<ScrollRectWithAdditionalEvent> rectCenter;

private:
    static constexpr float minSwapVelocity = 1000; // pixels a second; what is slower is no swipe
    static constexpr float velocityDivider = 1000;
    static constexpr float powerOfRoot = 1.0f / 3;
    static constexpr float minSwipe = 1; // blocks
    static constexpr float maxSwipe = 2;
    static constexpr float atRest = 0.005f; // so near to a block's place the row need not move

    void OnBeginDragEvent(const PointerEvent& event);
    void OnEndDragEvent(const PointerEvent& event);
    void Step(int blocks);
    void TakeCentered(IScrollableElement* element);
    void FollowScroll(glm::vec2) { ResetPosition(); }

    Routine ScrollTo(Ref<T> target);
    void ComeToRestAt(Ref<T> target);

    float Position() const { return rectCenter->Position().x; }
    // And it stays there: a row that was drawn beyond its end is on its way back.
    void SetPosition(float place) {
        rectCenter->SetSpeed(glm::vec2(0));
        rectCenter->SetPosition({place, 0});
    }
    float PlaceOf(std::size_t index) const {
        const std::size_t last = allContents.size() - 1;
        return last == 0 ? 0.5f : static_cast<float>(index) / static_cast<float>(last);
    }
    float PlaceOf(const Ref<T>& block) const { return PlaceOf(IndexOf(block)); }
    std::size_t IndexOf(const Ref<T>& block) const {
        const auto found = std::ranges::find(allContents, block);
        return found == allContents.end() ? 0 : static_cast<std::size_t>(found - allContents.begin());
    }
    bool Has(const Ref<T>& block) const { return std::ranges::find(allContents, block) != allContents.end(); }

    ScrollableMenuLayoutOptionData options;
    float timeToScrollToElement = 1; // over one block or more
    Ref<T> currentCenteredElement;
    Handle scrollToElement;
    Ref<T> startElement; // the one in the middle when the finger came down; it may have dragged on others
    double startSwipeTime = 0;
    glm::vec2 startPos{0};
};

template<class T>
void ScrollableMenu<T>::Fields(FieldList& f) {
    f("options", options);
    f("rectCenter", rectCenter);
    f("timeToScrollToElement", timeToScrollToElement);
}

template<class T>
void ScrollableMenu<T>::Enabled() {
    rectCenter->OnBeginDragEvent.AddForNow(this, &ScrollableMenu::OnBeginDragEvent);
    rectCenter->OnEndDragEvent.AddForNow(this, &ScrollableMenu::OnEndDragEvent);
    rectCenter->OnNotch.AddForNow(this, &ScrollableMenu::Step);
    rectCenter->OnChanged.AddForNow(this, &ScrollableMenu::FollowScroll);
    ResetPosition();
}

// The content is so much longer than the view that its first block and its last one reach the middle.
template<class T>
void ScrollableMenu<T>::BaseInit() {
    for (const Ref<T>& block : allContents) {
        if (block) block->OnCentering.Remove(this, &ScrollableMenu::TakeCentered);
    }
    FillContent();
    if (allContents.empty()) return;
    for (const Ref<T>& block : allContents) block->OnCentering.Add(this, &ScrollableMenu::TakeCentered);
    SceneObject& content = *rectCenter->content;
    Place place = content.Place();
    place.size.x =
        static_cast<float>(allContents.size() - 1) * (options.ObjectSize + options.SpacingBetweenObject);
    content.SetPlace(place);
}

template<class T>
void ScrollableMenu<T>::ResetPosition() {
    if (!isActive || allContents.empty()) return;
    const float spacing = allContents.size() > 1 ? PlaceOf(1) : 1;
    for (std::size_t i = 0; i < allContents.size(); ++i) {
        const float away = std::abs(Position() - PlaceOf(i)) / spacing;
        const float share = allContents.size() > 1 ? 1 - std::min(away, 1.0f) : 1;
        allContents[i]->RectTransform().SetScale(
            std::lerp(options.MinObjectScale, options.MaxObjectScale, share));
    }
}

template<class T>
Ref<T> ScrollableMenu<T>::FindClosest() const {
    Ref<T> closest;
    float least = INFINITY;
    for (std::size_t i = 0; i < allContents.size(); ++i) {
        const float away = std::abs(Position() - PlaceOf(i));
        if (away >= least) continue;
        closest = allContents[i];
        least = away;
    }
    return closest;
}

template<class T>
void ScrollableMenu<T>::TakeCentered(IScrollableElement* element) {
    if (T* block = dynamic_cast<T*>(element)) currentCenteredElement = block;
}

// --- Fingers

template<class T>
void ScrollableMenu<T>::OnBeginDragEvent(const PointerEvent& event) {
    if (!currentCenteredElement) currentCenteredElement = FindClosest();
    startElement = currentCenteredElement;
    Stop(scrollToElement);
    startPos = event.pressPosition;
    startSwipeTime = Clock::Time();
}

template<class T>
void ScrollableMenu<T>::OnEndDragEvent(const PointerEvent& event) {
    if (allContents.empty()) return;
    Stop(scrollToElement);
    const auto seconds = static_cast<float>(Clock::Time() - startSwipeTime);
    const float swipeVelocity = glm::distance(startPos, event.position) / seconds;
    if (swipeVelocity > minSwapVelocity) {
        const float root = std::pow(swipeVelocity / velocityDivider, powerOfRoot);
        if (Has(startElement)) currentCenteredElement = startElement;
        const int blocks = std::isinf(root) ? 1 : static_cast<int>(std::clamp(root, minSwipe, maxSwipe));
        return Step(event.position.x > startPos.x ? -blocks : blocks);
    }
    currentCenteredElement = FindClosest();
    if (std::abs(Position() - PlaceOf(currentCenteredElement)) > atRest)
        ScrollToElement(currentCenteredElement, false);
}

template<class T>
void ScrollableMenu<T>::Step(int blocks) {
    if (allContents.empty()) return;
    const int last = static_cast<int>(allContents.size()) - 1;
    const int target = static_cast<int>(IndexOf(currentCenteredElement)) + blocks;
    currentCenteredElement = allContents[static_cast<std::size_t>(std::clamp(target, 0, last))];
    ScrollToElement(currentCenteredElement, false);
}

// --- Movements

template<class T>
void ScrollableMenu<T>::ScrollToElement(Ref<T> target, bool scrollFast) {
    if (!Has(target)) return;
    Stop(scrollToElement);
    target->StartedScrollingToCenter();
    if (scrollFast) {
        ComeToRestAt(target);
    } else {
        scrollToElement = Start(ScrollTo(target));
    }
}

template<class T>
Routine ScrollableMenu<T>::ScrollTo(Ref<T> target) {
    const float spacing = allContents.size() > 1 ? PlaceOf(1) : 1;
    const float way = std::abs(Position() - PlaceOf(target));
    const float seconds = std::min(way / spacing, 1.0f) * timeToScrollToElement;
    for (float passed = 0; passed < seconds; co_await NextFrame()) {
        passed += static_cast<float>(Clock::Delta());
        if (!Has(target)) co_return; // the row was built anew
        const float share = std::min(passed / seconds, 1.0f);
        SetPosition(std::lerp(Position(), PlaceOf(target), share));
    }
    ComeToRestAt(target);
}

template<class T>
void ScrollableMenu<T>::ComeToRestAt(Ref<T> target) {
    SetPosition(PlaceOf(target));
    currentCenteredElement = target;
    ResetPosition();
}
