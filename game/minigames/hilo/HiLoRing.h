#pragma once
#include "engine/scene/Ease.h"
#include "engine/scene/Template.h"
#include "game/table/Bone.h"

#include <vector>

struct Color;
class HiLoBone;
class Panel;

// The ring of Higher or Lower, with a tile in each of its slots. When a round begins, slot 0 lies at the
// framed place below, and the others follow to its right. There the ring also comes to rest.
class HiLoRing : public Component {
public:
    // Nobody sees them yet.
    void Deal(const std::vector<Bone>& tiles);
    const Bone& BoneIn(int slot) const;

    // The slot at which it comes to rest: any whose tile has another sum than the one at the framed place.
    int Target() const { return target; }

    // One tile after the other.
    Routine ShowBones();
    Routine HideBones(int last); // the farthest from this one first
    // Some turns, and a little too far and back.
    Routine RotateTo(int slot);
    // All others grow dark, and it comes nearer.
    Routine PutInFront(int slot);

    void SetFrame(const Color& color);

    void Fields(FieldList& f) override;

private:
    float angle() const; // from slot to slot, in degrees
    void CreateBones(std::size_t count);
    int DrawTarget() const;
    std::vector<int> FarthestFrom(int slot) const;
    void Turn(float degrees);
    Routine Turn(float from, float to, float seconds, Ease ease);

    Ref<Template> boneTemplate;
    Ref<SceneObject> wheel; // what turns
    Ref<Panel> frame;
    float radius = 0;
    float timeToRotFullCircle = 1.2f;
    std::vector<Ref<HiLoBone>> bones; // by slot
    glm::vec3 boneScale{1};
    int target = 0;
};
