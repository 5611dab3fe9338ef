#pragma once
#include "engine/scene/Event.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutPart.h"

// Which sides of the screen a part of the interface keeps clear of notches.
enum class SafeAreaType : std::uint8_t {
    AllSides,
    Horizontal,
    Vertical,
    LeftOnly,
    RightOnly,
    TopOnly,
    BottomOnly
};

// Tells when the phone was turned: from upright to lying, or so that its notch came to another side.
class UISafeAreaScreenEvent : public Component {
public:
    Event<> OnScreenChanged;

protected:
    void Created() override;

private:
    void ScreenResized();

    bool lastIsLying = false;
    Sides lastNotches;
};

// The base of what makes room for notches. It does so once, and again each time the phone was turned if there
// is a UISafeAreaScreenEvent beside it.
class UISafeArea : public Component {
public:
    virtual void ApplySafeArea() = 0;

protected:
    void Created() override;

    // How far notches reach into the screen from these sides, in units of the canvas.
    Sides Insets(SafeAreaType sides) const;

    Ref<Canvas> canvas;
};

// Ends at the notches instead of at the screen's sides.
class UISafeAreaCorrector : public UISafeArea {
public:
    SafeAreaType safeAreaType = SafeAreaType::AllSides;

    void ApplySafeArea() override;

    void Fields(FieldList& f) override { f("safeAreaType", safeAreaType); }
};

// Takes so much less room in a layout.
class UISafeAreaLayoutElement : public UISafeArea {
public:
    SafeAreaType safeAreaType = SafeAreaType::AllSides;
    Ref<LayoutPart> layoutElement; // the one beside it if none is set
    float deltaWidth = 1;          // how much of the notches' width counts
    float deltaHeight = 1;

    void ApplySafeArea() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    glm::vec2 offset{0}; // what it has taken away
};

// Gives a layout wider margins.
class UISafeAreaLayoutGroup : public UISafeArea {
public:
    SafeAreaType safeAreaType = SafeAreaType::AllSides;
    Ref<Layout> layoutGroup; // the one beside it if none is set

    void ApplySafeArea() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Sides rectOffset; // what it has added
};

// Moves away from a notch, and keeps its size.
class UISafeAreaMover : public UISafeArea {
public:
    float deltaX = 1; // how much of the way it goes
    float deltaY = 1;

    void ApplySafeArea() override;

    void Fields(FieldList& f) override;

private:
    glm::vec2 offset{0}; // how far its anchors were moved
};
