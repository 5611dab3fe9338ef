#pragma once
#include "engine/scene/SceneObject.h"

#include <string>
#include <string_view>
#include <vector>

// Moves, grows, colours and switches objects by named states. A state plays its curves and then stands at
// their end, or goes on to the next one:
//
//     <Animator>
//         <state name="Normal"/>
//         <state name="Show" next="Normal">
//             <curve of="#card" value="scale" keys="0:0.6 0.2:1.05 0.3:1"/>
//             <call at="0.3" action="#dialog.Shown"/>
//         </state>
//     </Animator>
//
// A value is one of an object's place (position, offset, size, scale, angles, active) or any number, vector,
// colour or truth value among the fields of its components (color, opacity). Without "of" it is the
// animator's own object's.
//
// It begins in its first state. The game asks for others by their names; they get their turn after the tweens
// of a frame, one a frame. When its object is switched off, all of this is forgotten.
class Animator : public Component {
public:
    Animator();
    ~Animator() override;

    float speed = 1;

    // Plays this state unless it was the last one asked for; false withdraws it if it still waits.
    void Set(std::string_view state, bool isWanted);
    // Plays it from its beginning in any case.
    void Fire(std::string_view state) { CrossFade(state, 0); }
    // The same, blending into it within some seconds. Until then the old state is the present one.
    void CrossFade(std::string_view state, float seconds);

    const std::string& State() const; // the present one's name
    float Length() const;             // its seconds at a speed of 1
    float LengthOf(std::string_view state) const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    struct Channel;
    struct Motion;
    struct Call;
    struct Clip;
    struct Request {
        std::size_t clip;
        float fadeSeconds;
    };

    static void RunTurns();
    void RunTurn();
    void Begin(const Request& request, float startTime = 0);
    void Advance(float seconds);
    void Pose();
    void RunCalls(float after);
    void Bind();
    void Reset();
    const Clip* Find(std::string_view state) const;

    std::vector<Clip> clips;
    std::vector<Request> waiting;
    std::size_t playing = 0; // whose curves run
    std::size_t present = 0; // the same, but for a cross-fade
    float time = 0;          // in the playing one; before its first turn less than 0
    float fadeTime = 0;
    float fadeSeconds = 0;
    int begun = 0; // how many, so that a call can be seen to have begun another
};
