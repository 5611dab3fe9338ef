#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Event.h"
#include "engine/ui/Graphic.h"

#include <cstdint>
#include <vector>

// Many small pictures that fly from an object's place: stars of a prize, sparks of points. In the world they
// need a canvas of their own around them. Lengths are in units of the canvas.
//
//     <Particles picture="icon-star" color="brass" burst="24" life="0.6 1" speed="300 700"
//     target="#balance"/>
class Particles : public Graphic {
public:
    Ref<Picture> picture;
    int burst = 0;              // at once when it begins to play
    float rate = 0;             // each second while it plays
    float seconds = 0;          // that it plays; 0: until it is stopped
    glm::vec2 life{1};          // of each, from the shortest to the longest
    glm::vec2 speed{0};         // at first, from the slowest to the fastest
    float direction = 90;       // in degrees: 0 is right, 90 is up
    float spread = 360;         // on both sides of it together
    glm::vec2 pull{0};          // how much faster they get each second
    glm::vec2 size{32, 0};      // at first and in the end
    Color endColor{1, 1, 1, 0}; // multiplied with the colour at the end of a life
    Ref<SceneObject> target;    // where they are drawn to in the end
    bool playsWhenShown = false;
    bool leavesTrail = false; // they stay where they are when their object moves
    Actions arrived;          // what OnArrived tells, for templates

    Event<> OnArrived; // one has reached the target

    // A new burst, and then others as long as it plays. Those that fly already go on.
    void Play();
    void Stop();  // no new ones
    void Clear(); // and none are left
    bool IsPlaying() const { return isPlaying; }
    int Count() const { return static_cast<int>(flying.size()); }

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
    void Frame() override;
    bool IsOutdated() override;
    void Paint(Brush& brush) override;

private:
    struct Particle {
        glm::vec2 start;
        glm::vec2 speed;
        float life;
        float age;
    };

    void Emit();
    void Move(float seconds);
    glm::vec2 PlaceOf(const Particle& particle, glm::vec2 goal) const;
    glm::vec2 Goal() const;
    float Between(glm::vec2 range);

    std::vector<Particle> flying;
    bool isPlaying = false;
    float played = 0;       // seconds
    float waiting = 0;      // the part of the next one that is due
    glm::vec3 lastPlace{0}; // of the object in the world
    bool isPainted = false;
    std::uint32_t chance = 1; // its own, so that what is seen does not change what bots choose
};
