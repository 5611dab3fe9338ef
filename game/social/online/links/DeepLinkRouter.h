/*
 * Keeps the link processors and offers them links by priority. The router is an ILinkProcessor
 * too, so one router can be registered with another.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/social/online/ProcessorList.h"
#include "game/social/online/links/ILinkProcessor.h"

// Brings each link to the processors whose pattern is found in it.
class DeepLinkRouter : public Host, public ILinkProcessor {
public:
    void Register(ILinkProcessor& processor) { processors.Register(processor); }
    void Unregister(ILinkProcessor& processor) { processors.Unregister(processor); }
    // When false, a link goes to the first fitting processor and no further.
    void SetMultiProcessingEnabled(bool enabled) { processors.allowMultiple = enabled; }

    int Priority() const override;
    const std::string& Pattern() const override;
    void Handle(const Uri& link) override;

private:
    ProcessorList<ILinkProcessor> processors;
};
