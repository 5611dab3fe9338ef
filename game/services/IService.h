#pragma once

// An outside service that starts with the game.
class IService {
public:
    virtual ~IService() = default;

    virtual bool IsInitialized() const = 0;
    virtual void Initialize() = 0;
    virtual void Release() = 0;
    virtual void Suspend() = 0;
    virtual void Resume() = 0;
};
