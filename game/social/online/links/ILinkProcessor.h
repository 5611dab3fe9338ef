#pragma once
#include "game/social/online/links/Uri.h"

// Does what some of the links ask for.
class ILinkProcessor {
public:
    virtual ~ILinkProcessor() = default;

    virtual int Priority() const = 0; // the highest one is offered a link first
    virtual const std::string&
    Pattern() const = 0; // a regular expression for its links; an empty one for all
    virtual void Handle(const Uri& link) = 0;
};
