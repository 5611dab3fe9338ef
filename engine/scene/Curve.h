#pragma once
#include "engine/scene/Ease.h"

#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>

// A value that changes over time: a number, a vector or a colour, from key to key. Each key is a time, and
// what the value is then:
//
//     0:0.6 0.2:1.05 0.3:1       a number
//     0:0,12,0 1.5:0,15,3        a vector
//     0:night 0.3:gold/50        a colour
//     0:true 0.3:false           a truth value
//     0:0 2:360:Linear           evenly to the last key
//
// It goes smoothly through its keys and never beyond them, unless the way to a key is named.
class Curve {
public:
    Curve() = default;
    explicit Curve(std::string_view text); // throws if that is none

    // The number, or the first of the numbers, at a time. Before the first key and after the last it stands.
    float At(float time) const { return AllAt(time).x; }
    glm::vec4 AllAt(float time) const;
    // What the last key before that time said.
    glm::vec4 HeldAt(float time) const;

    float Length() const; // the time of the last key
    bool IsEmpty() const { return !shape; }

    friend bool ParseValue(std::string_view text, Curve& curve);
    friend std::string PrintValue(const Curve& curve);

private:
    struct Key;
    struct Shape;
    const Key& KeyBefore(float time) const;

    std::shared_ptr<const Shape> shape; // copies share it
};

bool ParseValue(std::string_view text, Curve& curve);
std::string PrintValue(const Curve& curve);
