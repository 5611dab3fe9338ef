/*
 * Joins both directions of links: opened ones go out through the receiver's event, and new ones
 * are requested from the provider. Subscribers should be added before initialisation, since
 * listening begins in FinalizeInit.
 */
#pragma once
#include "game/services/CloudService.h"
#include "game/social/online/links/CloudDynamicLinksProvider.h"

class DynamicLinkReceiver : public IDynamicLinkReceiver {
public:
    void Invoke(const Uri& link) override { OnLinkReceived.Raise(link); }
};

// The links with which players open the game.
class CloudDynamicLinkService : public CloudService, public IDynamicLinkService {
public:
    CloudDynamicLinksProvider& Provider() override { return *provider; }
    IDynamicLinkReceiver& Receiver() override { return receiver; }

    // Does nothing until the outside services have started.
    void RequestShortLink(const DynamicLink& longLink, const Callback<const Uri&>& onLinkCreated,
                          const Callback<>& onRequestFailed) override {
        // Before that neither callback runs, so a caller must not wait for one. Requests made
        // directly on Provider() do not pass this check.
        if (IsInitialized()) provider->RequestShortLink(longLink, onLinkCreated, onRequestFailed);
    }

protected:
    void FinalizeInit(bool successful) override;

private:
    void OnDynamicLinkReceivedHandler(const std::string& text);

    Own<CloudDynamicLinksProvider> provider = Make<CloudDynamicLinksProvider>();
    DynamicLinkReceiver receiver;
};
