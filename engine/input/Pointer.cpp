#include "engine/input/Pointer.h"

#include "engine/draw/Screen.h"
#include "engine/input/HitBox.h"
#include "engine/input/TapBarrier.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GroupOpacity.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>
#include <utility>
#include <vector>

namespace {

// Of the screen's shorter side: 1.3 millimetres on a phone that is held across.
constexpr float dragShare = 0.0185f;

constexpr float mostlyGone = 0.5f; // the opacity of a cover below which taps are meant for what lies behind

constexpr double secondTapSeconds = 0.4;  // the second half of a double tap comes within them,
constexpr float secondTapShare = 0.0444f; // and so near: half a button, of the screen's shorter side

float ShareOfScreen(float share) {
    const glm::ivec2 size = Screen::Size();
    return share * static_cast<float>(std::min(size.x, size.y));
}

bool isInputOn = true;
bool areSeveralHeard = true;

HitBox::Hit HitAt(glm::vec2 position) {
    if (const Ref<Graphic> graphic = Graphic::At(position)) {
        SceneObject& object = graphic->Object();
        const Ref<Canvas> canvas = Canvas::Of(object);
        return {&object, canvas ? canvas->FromScreen(position) : glm::vec3(position, 0)};
    }
    return HitBox::At(position);
}

// Whether a tap on this has to wait.
bool HasBarrier(const Ref<SceneObject>& tapped) {
    const Ref<SceneObject> barrier = Pointer::TakerOf<ITapBarrier>(tapped);
    const bool canWait = barrier && (barrier == tapped || tapped->Get<Button>());
    return canWait && GroupOpacity::IsInteractive(*tapped) && barrier->Get<ITapBarrier>()->IsInWayOf(*tapped);
}

// One finger at a time drags an object: two would tear it to and fro.
bool IsDragged(const SceneObject& object);

// A finger that is down, with all who hear of it. They are remembered, whatever becomes of what lies under
// it.
class Finger {
public:
    Finger(int number, glm::vec2 position) {
        event.finger = number;
        event.position = event.pressPosition = position;
    }

    void Press() {
        meant = Control::Beside(event.position, HitAt(event.position).object);
        Look();
        event.pressed = event.target;
        Errors::Guard("pointer", [this] { Pointer::OnPressed.Raise(event); });
        dragged = CatcherOf(event.target);
        dragged ? BeginDrag() : GoDown();
    }

    int Number() const { return event.finger; }
    bool Drags(const SceneObject& object) const { return event.isDrag && dragged == &object; }

    // What lies under a resting finger may move or go.
    void Rest() { MoveTo(event.position); }

    void MoveTo(glm::vec2 position) {
        event.change = position - event.position;
        event.position = position;
        Look();
        if (event.change == glm::vec2(0)) return;
        if (!event.isDrag && dragged &&
            glm::distance(position, event.pressPosition) > Pointer::DragThreshold()) {
            BeginDrag();
        }
        if (event.isDrag) SendTo(dragged, &IDrag::Drag);
    }

    // It goes down on what lies behind a cover, but does nothing there yet.
    bool PressBehind(const GroupOpacity& newCover) {
        cover = &newCover;
        const HitBox::Hit hit = HitAt(event.position);
        meant = Control::Beside(event.position, hit.object);
        event.target = event.pressed = meant ? &meant->Object() : hit.object;
        TakeClicked();
        if (!clicked || !(clicked->Get<Button>() || clicked->Get<ITapBarrier>())) return false;
        Enter(clicked);
        held = clicked;
        SendTo(held, &IPointerDown::PointerDown);
        return true;
    }

    Ref<SceneObject> Clicked() const { return clicked; }
    glm::vec2 Position() const { return event.position; }
    void TakeClicked() { clicked = Pointer::TakerOf<IPointerClick>(event.pressed); }
    // If it were let go now. What still comes may move away under it.
    bool IsClick() const {
        if (!clicked || event.isDrag) return false;
        const bool isStill = glm::distance(event.position, event.pressPosition) <= Pointer::DragThreshold();
        return clicked == Pointer::TakerOf<IPointerClick>(event.target) || (isStill && HasBarrier(clicked));
    }
    void StayDown() { Enter(Pointer::TakerOf<IPointerEnter, IPointerExit>(event.pressed)); }
    bool MustWait() const { return IsCovered() || HasBarrier(clicked); }
    bool IsCovered() const {
        return cover && cover->IsActive() && cover->stopsPointers && cover->opacity > 0;
    }
    bool IsCoveredAnew() const { return IsCovered() && cover->opacity >= mostlyGone; }

    void Release(bool isClick) {
        LetGo();
        if (isClick) SendTo(clicked, &IPointerClick::PointerClick);
        if (event.isDrag) SendEndTo(dragged, &IDragEnd::DragEnd);
        Enter(nullptr);
    }

private:
    Ref<SceneObject> CatcherOf(Ref<SceneObject> object) const {
        for (auto at = Pointer::TakerOf<IDragCatch>(object); at;
             at = Pointer::TakerOf<IDragCatch>(at->Parent())) {
            bool isCaught = false;
            if (!GroupOpacity::IsInteractive(*at)) continue;
            Errors::Guard(*at, [&] { isCaught = at->Get<IDragCatch>()->CatchesDrag(event); });
            if (isCaught) return at;
        }
        return nullptr;
    }

    void GoDown() {
        held = Pointer::TakerOf<IPointerUp>(event.target);
        clicked = Pointer::TakerOf<IPointerClick>(event.target);
        dragged = Pointer::TakerOf<IDragBegin, IDrag, IDragEnd>(event.target);
        SendTo(Pointer::TakerOf<IPointerDown>(event.pressed), &IPointerDown::PointerDown);
    }

    void BeginDrag() {
        if (dragged && IsDragged(*dragged)) dragged = nullptr;
        event.isDrag = true;
        if (held != dragged) LetGo();
        SendTo(dragged, &IDragBegin::DragBegin);
    }

    void LetGo() { SendEndTo(std::exchange(held, nullptr), &IPointerUp::PointerUp); }

    void Look() {
        const HitBox::Hit hit = HitAt(event.position);
        event.target = meant && meant->IsTouchedAt(event.position) ? &meant->Object() : hit.object;
        event.worldPosition = hit.position;
        Enter(Pointer::TakerOf<IPointerEnter, IPointerExit>(event.target));
    }

    void Enter(Ref<SceneObject> object) {
        if (object == entered) return;
        SendEndTo(std::exchange(entered, object), &IPointerExit::PointerExit);
        SendTo(object, &IPointerEnter::PointerEnter);
    }

    // Only to this object: it may have been switched off since it was found, or its window may close.
    template<class Interface>
    void SendTo(Ref<SceneObject> object, void (Interface::*operation)(const PointerEvent&)) {
        const bool isHeard = object && Pointer::TakerOf<Interface>(object) == object;
        if (isHeard && GroupOpacity::IsInteractive(*object)) Pointer::Send(object, operation, event);
    }

    // What has begun also ends for who was switched off meanwhile.
    template<class Interface>
    void SendEndTo(Ref<SceneObject> object, void (Interface::*operation)(const PointerEvent&)) {
        for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
            Component& component = *object->Components()[i];
            auto* const heard = dynamic_cast<Interface*>(&component);
            if (heard) Errors::Guard(component, [&] { (heard->*operation)(event); });
        }
    }

    PointerEvent event;
    Ref<Control> meant; // it went down beside this small one
    Ref<SceneObject> entered;
    Ref<SceneObject> held;    // gets the release
    Ref<SceneObject> clicked; // gets the click if the finger is released over it
    Ref<SceneObject> dragged; // gets the drag if there is one
    Ref<const GroupOpacity> cover;
};

enum class Act : std::uint8_t { Press, Move, Release, Cancel, Wheel };

struct Touch {
    Act act;
    int finger;
    glm::vec2 position;
    glm::vec2 notches{0};
};

std::vector<Touch> waiting;
std::vector<Finger> fingers;
std::optional<Finger> kept; // it has left, but seems to be down until its tap can be carried out
Ref<SceneObject> opener;    // its tap began the change that is in the way

struct {
    Ref<SceneObject> object;
    glm::vec2 position{0};
    double time = -secondTapSeconds;
} lastClick;

bool IsDragged(const SceneObject& object) {
    return std::ranges::any_of(fingers, [&](const Finger& finger) { return finger.Drags(object); });
}

auto Find(int finger) {
    return std::find_if(fingers.begin(), fingers.end(),
                        [=](const Finger& other) { return other.Number() == finger; });
}

void TurnWheel(const Touch& touch) {
    PointerEvent event;
    event.position = event.pressPosition = touch.position;
    event.change = touch.notches;
    event.target = Pointer::ObjectAt(touch.position);
    Pointer::Send(event.target, &IPointerWheel::PointerWheel, event);
}

void ForgetKept() {
    if (std::optional<Finger> tap = std::exchange(kept, std::nullopt)) tap->Release(false);
}

// What has come under the finger since the first half of a double tap is not meant by the second.
bool IsStraySecond(const Finger& finger) {
    return finger.Clicked() != lastClick.object && Clock::RealTime() - lastClick.time < secondTapSeconds &&
           glm::distance(finger.Position(), lastClick.position) <= ShareOfScreen(secondTapShare);
}

void Click(Finger& finger) {
    lastClick = {finger.Clicked(), finger.Position(), Clock::RealTime()};
    finger.Release(true);
    if (HasBarrier(finger.Clicked())) opener = finger.Clicked();
}

void CarryOutKept() {
    if (opener && !HasBarrier(opener)) opener = nullptr;
    if (kept && kept->IsCoveredAnew()) ForgetKept();
    if (!kept || kept->MustWait()) return;
    Finger tap = *std::exchange(kept, std::nullopt);
    tap.TakeClicked(); // a card gives way to its buttons once it stands
    Click(tap);
}

void LetGo(Finger& finger) {
    if (!finger.IsClick() || IsStraySecond(finger)) return finger.Release(false);
    if (!finger.MustWait()) return Click(finger);
    if (finger.Clicked() == opener) return finger.Release(false);
    finger.StayDown();
    kept = finger;
}

void Handle(const Touch& touch) {
    if (touch.act == Act::Wheel) return TurnWheel(touch);
    const auto finger = Find(touch.finger);
    if (touch.act == Act::Press) {
        ForgetKept();
        if (finger == fingers.end() && (areSeveralHeard || fingers.empty())) {
            fingers.emplace_back(touch.finger, touch.position).Press();
        }
        return;
    }
    if (finger == fingers.end()) return;
    if (touch.act != Act::Cancel) finger->MoveTo(touch.position);
    if (touch.act == Act::Move) return;
    touch.act == Act::Release ? LetGo(*finger) : finger->Release(false);
    fingers.erase(finger);
}

// What an event switches off, it switches off for those behind it too.
void HandleAll() {
    static std::vector<Touch> now;
    now.swap(waiting);
    CarryOutKept();
    for (Finger& finger : fingers) finger.Rest();
    for (const Touch& touch : now) {
        if (isInputOn) Handle(touch);
    }
    now.clear();
    if (isInputOn) return;
    ForgetKept();
    for (Finger& finger : fingers) finger.Release(false);
    fingers.clear();
}

void Await(const Touch& touch) {
    Frames::Add(Frames::Place::Input, &HandleAll);
    const bool isSameMove = touch.act == Act::Move && !waiting.empty() && waiting.back().act == Act::Move &&
                            waiting.back().finger == touch.finger;
    if (isSameMove) waiting.pop_back();
    waiting.push_back(touch);
}

}

void KeepTapBehind(GroupOpacity& cover, const PointerEvent& tap) {
    if (cover.opacity >= mostlyGone) return;
    Finger finger(tap.finger, tap.position);
    cover.stopsPointers = false;
    const bool isMeant = finger.PressBehind(cover);
    cover.stopsPointers = true;
    if (isMeant) kept = finger;
}

void ForgetTapOn(const SceneObject& object) {
    if (kept && kept->Clicked() && kept->Clicked()->IsUnder(object)) ForgetKept();
}

bool Pointer::IsInputOn() {
    return isInputOn;
}
void Pointer::SetInputOn(bool isOn) {
    isInputOn = isOn;
}
void Pointer::SetSeveralFingers(bool areHeard) {
    areSeveralHeard = areHeard;
}

void Pointer::Press(int finger, glm::vec2 position) {
    Await({Act::Press, finger, position});
}
void Pointer::Move(int finger, glm::vec2 position) {
    Await({Act::Move, finger, position});
}
void Pointer::Release(int finger, glm::vec2 position) {
    Await({Act::Release, finger, position});
}
void Pointer::Cancel(int finger) {
    Await({Act::Cancel, finger, glm::vec2(0)});
}

void Pointer::Wheel(glm::vec2 position, glm::vec2 notches) {
    Await({Act::Wheel, 0, position, notches});
}

float Pointer::DragThreshold() {
    return ShareOfScreen(dragShare);
}

Ref<SceneObject> Pointer::ObjectAt(glm::vec2 position) {
    return HitAt(position).object;
}
