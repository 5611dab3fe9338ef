#pragma once
#include "engine/draw/Camera.h"

// Keeps a shape at a border of what the main camera sees, as far away from it as it is.
class CameraAligned : public Component {
public:
    enum class AlignType : std::uint8_t {
        UpperLeft,
        UpperRight,
        UpperCenter,
        BottomLeft,
        BottomRight,
        BottomCenter,
        LeftCenter,
        RightCenter,
        Center
    };

    AlignType alignment = AlignType::UpperLeft;
    float alignX = 0; // from there to the right, in the world's units
    float alignY = 0; // and upwards
    float rotationAngle = 0;

    void Align();
    void Rotate();
    void DebugSize();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void LateFrame() override;

private:
    Ref<Camera> camera;
    glm::vec3 cameraPos{0}; // when it was aligned last
    glm::quat cameraRot{1, 0, 0, 0};
};
