#pragma once
#include "engine/scene/Host.h"
#include "game/services/IService.h"

// An outside service that may be used once the phone has been found to have what it needs.
class CloudService : public Host, public IService {
public:
    bool IsInitialized() const override;
    // Ends in FinalizeInit, at once if it is known whether the phone has what is needed.
    void Initialize() override;
    void Release() override;
    void Suspend() override {}
    void Resume() override {}

protected:
    virtual void FinalizeInit(bool successful) = 0;

private:
    void HandleInitialized(bool successful);

    bool isInitializationPerformed = false;
};
