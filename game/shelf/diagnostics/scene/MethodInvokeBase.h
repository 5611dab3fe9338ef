#pragma once
#include "engine/scene/Component.h"

// Raises something that a template has wired when it is invoked, or so many seconds later: each time anew.
class MethodInvokeBase : public Component {
public:
    float delay = 0;

    virtual void Invoke() = 0;

    void Fields(FieldList& f) override {
        f("delay", delay);
        f.Action("Invoke", &MethodInvokeBase::Invoke);
    }
};
