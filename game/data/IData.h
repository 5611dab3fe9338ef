#pragma once

// A record that can be emptied, as when a player deletes his progress.
class IData {
public:
    virtual ~IData() = default;
    virtual void Reset() = 0;
};
