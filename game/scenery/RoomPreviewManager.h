#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

#include <cstdint>
#include <string>

class Image;

// Where a row of cards ends in the middle, half of the screen is bare.
enum class BareHalf : std::int8_t { Left = -1, None, Right };

// The table of the room that a player looks at, over all of the menu's backdrop. One room fades into the
// next.
class RoomPreviewManager : public Component {
public:
    static inline Ref<RoomPreviewManager> Instance;

    void ShowPreview(const std::string& roomName);
    // There the cloth has the room's emblem woven in.
    void ShowEmblem(BareHalf half);
    void Hide();
    bool InTransition() const { return static_cast<bool>(fade); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void Settle();
    void SwitchOff();

    Ref<Image> one; // what is seen
    Ref<Image> two; // what comes over it
    std::string currentScene;
    Tween fade;
};
