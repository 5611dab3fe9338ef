#pragma once
#include "engine/ui/Image.h"

#include <vector>

// Turns and changes its colours while something is fetched. It grows when it begins, and shrinks away at the
// end.
class DownloadSpinner : public Component {
public:
    std::vector<Color> spinColors; // one after the other
    Ref<SceneObject> arrow;
    float speed = 2;
    float limit = 1;      // of a colour's time: 1 / speed seconds
    float angleSpeed = 0; // of the arrow, in degrees a second

    void StartSpin();
    void StopSpin();

    void Fields(FieldList& f) override;

protected:
    void Created() override { image = Object().Get<Image>(); }

private:
    Routine Spin();
    Routine End();
    void SetColors();

    Ref<Image> image;
    Color prevColor;
    Color nextColor;
    std::size_t colorId = 0;
};
