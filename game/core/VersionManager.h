#pragma once
#include "engine/scene/Component.h"
#include "game/services/IEnvironmentService.h"

#include <string>

// Tells in words with which servers the game plays.
class VersionManager : public Component {
public:
    static inline Ref<VersionManager> I;

    static std::string ParseEnvironmentString(AppEnvironment environment, bool toUpper);

protected:
    void Created() override;
};
