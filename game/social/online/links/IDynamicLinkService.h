/*
 * Keeps links that come in apart from links being made. Implementations pass an opened link to
 * Invoke, and subscribers get it from OnLinkReceived.
 */
#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Event.h"
#include "game/social/online/links/DynamicLink.h"
#include "game/social/online/links/Uri.h"

// Hears of the links by which players come into the game.
class IDynamicLinkReceiver {
public:
    virtual ~IDynamicLinkReceiver() = default;

    Event<const Uri&> OnLinkReceived;

    virtual void Invoke(const Uri& link) = 0;
};

// Makes such links.
class IDynamicLinkProvider {
public:
    virtual ~IDynamicLinkProvider() = default;

    // Either callback may run later, but onRequestFailed can also run before this returns, so
    // callers must be ready for it beforehand.
    virtual void RequestShortLink(const DynamicLink& longLink, const Callback<const Uri&>& onLinkCreated,
                                  const Callback<>& onRequestFailed) = 0;
};

class IDynamicLinkService : public IDynamicLinkProvider {
public:
    virtual IDynamicLinkProvider& Provider() = 0;
    virtual IDynamicLinkReceiver& Receiver() = 0;
};
