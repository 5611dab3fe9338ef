#pragma once
#include "engine/scene/Component.h"

#include <cstdint>

enum class RemoteConfigStatus : std::uint8_t { None, Local, Remote };

// Starts the outside services and hands on what they tell.
class OnlineServices : public Component {
public:
    static inline Ref<OnlineServices> Instance;

    RemoteConfigStatus ConfigStatus = RemoteConfigStatus::None; // whose values were applied last

protected:
    void Created() override;
};
