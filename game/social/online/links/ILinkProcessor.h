#pragma once
#include "game/social/online/links/Uri.h"

// Does what some of the links ask for.
class ILinkProcessor {
public:
    virtual ~ILinkProcessor() = default;

    virtual int Priority() const = 0; // the highest one is offered a link first
    // A regular expression for its links. An empty one is for all.
    virtual const std::string& Pattern() const = 0;
    virtual void Handle(const Uri& link) = 0;
};
