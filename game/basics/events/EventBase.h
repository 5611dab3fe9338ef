#pragma once
#include "engine/scene/Classes.h"

// A channel that objects of a scene share, so that who raises it and who hears it need not know each other.
class EventBase : public DataAsset {
public:
    using DataAsset::DataAsset;

    static Ref<EventBase> Load(std::string_view path) { return LoadData<EventBase>(path); }

    virtual void Invoke() = 0;
};
