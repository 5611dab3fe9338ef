#pragma once
#include "engine/scene/Component.h"

#include <vector>

class Animator;

// A speech cloud over the darkened menu, for a new player. What it speaks of comes in front of the dark while
// it shows. Its animator has the states Show and Hide.
class CloudTip : public Component {
public:
    void Show();
    void Hide();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

    // As soon as nothing else is in the player's way.
    virtual Routine ShowAnimation();
    virtual Routine HideAnimation();

    void BringForward(bool tellsHelpers);
    void PutBack(bool keepsPlace, bool tellsHelpers);
    void StartHiding();
    static bool IsMenuBusy(); // a dialog is open, or screens make way for each other

private:
    // Each object that it speaks of, and where it stands.
    struct Highlighted {
        Ref<SceneObject> object;
        Ref<SceneObject> parent;
    };

    Ref<SceneObject> cloud;
    Ref<SceneObject> blackCover;
    std::vector<Ref<SceneObject>> objectsForHighlighting;

    std::vector<Highlighted> highlighted;
    Ref<SceneObject> cloudParent;
    Ref<Animator> cloudAnimator;
    bool tipIsShowing = false;
    Handle animation;
};

// Of the row of rooms, whose blocks go back to where they have been.
class RoomScrollCloudTip : public CloudTip {
protected:
    Routine HideAnimation() override;
};

// Of the free chips. It waits for the row of games.
class FreechipsCloudTip : public CloudTip {
protected:
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

// Of the store.
class StoreCloudTip : public CloudTip {
protected:
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

// On an object that does something of its own while a tip speaks of it.
class CloudTipHelper : public Component {
public:
    virtual void ShowTipAction() = 0;
    virtual void HideTipAction() = 0;
};
