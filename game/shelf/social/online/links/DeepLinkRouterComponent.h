/*
 * Owns a router for one component, gives it the listed processors on creation, and passes incoming
 * links on to it.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/social/online/links/DeepLinkRouter.h"
#include "game/social/online/processors/ScriptableProcessor.h"

// A router of a scene's own.
class DeepLinkRouterComponent : public Component {
public:
    DeepLinkRouter& Router() { return *router; }
    // The processors are registered in Created, so a link handled before that meets a router
    // without them.
    void OnDynamicLinkReceivedHandler(const Uri& link) { router->Handle(link); }

    void Fields(FieldList& f) override { f("linkProcessors", linkProcessors); }

protected:
    void Created() override {
        for (const Ref<ScriptableProcessor>& processor : linkProcessors) router->Register(*processor);
    }

private:
    std::vector<Ref<ScriptableProcessor>> linkProcessors;
    Own<DeepLinkRouter> router = Make<DeepLinkRouter>();
};
