#pragma once
#include "engine/scene/Host.h"

// An outside service that may be used once the phone has been found to have what it needs.
class CloudService : public Host {
public:
    virtual bool IsInitialized() const;
    // Ends in FinalizeInit, at once if it is known whether the phone has what is needed.
    virtual void Initialize();
    virtual void Release();
    virtual void Suspend() {}
    virtual void Resume() {}

protected:
    virtual void FinalizeInit(bool successful) = 0;

private:
    void HandleInitialized(bool successful);

    bool isInitializationPerformed = false;
};
