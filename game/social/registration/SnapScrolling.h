#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <vector>

class AvatarRegistrationIcon;
class ScrollArea;

// A strip of portraits, of which the one in the middle is chosen. The nearer to the middle, the larger they
// are. A finger moves the strip, a tap brings a portrait into the middle, and so do the arrows beside it.
class SnapScrolling : public Component {
public:
    Event<const std::string&> OnSelectIcon; // the id of the one that is chosen now

    void Init(const std::vector<Ref<AvatarRegistrationIcon>>& iconList);

    int SelectID() const { return selectedPanID; }

    void ScrollTo(int panelId);                         // at once; the nearest if there is none
    void ScrollTo(const AvatarRegistrationIcon& panel); // within a moment
    void ScrollLeft() { ScrollBy(-1); }
    void ScrollRight() { ScrollBy(1); }

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    void ScrollBy(int steps);
    void Select(int id);
    float Distance(const AvatarRegistrationIcon& icon) const; // from the middle
    float ScaleAt(float distance) const;

    float panOffset = 0;   // between two of them
    float scaleOffset = 1; // how soon they grow towards the middle
    Ref<ScrollArea> scrollRect;

    std::vector<Ref<AvatarRegistrationIcon>> icons;
    Ref<AvatarRegistrationIcon> goal; // on its way to the middle
    int selectedPanID = -1;
};
