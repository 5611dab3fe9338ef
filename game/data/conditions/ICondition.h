#pragma once
#include <string_view>

// Decides for one feature whether it is on for this player now. Each is made where it is needed and asked
// anew each time, since the answer follows the records. They are named after the ticket of their feature; a
// file has all of one ticket. What some remember on this device, all of the same class know at once.
class ICondition {
public:
    virtual ~ICondition() = default;
    virtual bool Condition() const = 0;
};

class IIntCondition {
public:
    virtual ~IIntCondition() = default;
    virtual bool Condition(int value) const = 0;
};

class IStringCondition {
public:
    virtual ~IStringCondition() = default;
    virtual bool Condition(std::string_view value) const = 0;
};

// Counts what the player does, until it was enough.
class ICounter {
public:
    virtual ~ICounter() = default;
    virtual void Add(std::string_view value) = 0;
    virtual bool Counted() const = 0;
};
