#pragma once
#include "engine/scene/SceneObject.h"

class Text;

// Labels and pictures that go by how much the game gives away, which is decided from afar.

// What signing in with Facebook brings.
class FacebookChipsAbText : public Component {
public:
    void Fields(FieldList& f) override { f("text", text); }

protected:
    void Enabled() override;

private:
    Ref<Text> text;
};

// The free chips of the day.
class FreeChipsAbTestText : public Component {
public:
    void Fields(FieldList& f) override { f("text", text); }

protected:
    void Enabled() override;

private:
    Ref<Text> text;
};

// The scratch card with the smaller prizes, or the other one.
class ScratcherAbTest : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Ref<SceneObject> scratcherA;
    Ref<SceneObject> scratcherB;
};
