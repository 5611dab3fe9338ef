#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Host.h"
#include "game/social/online/links/IDynamicLinkService.h"

#include <optional>

// Makes links of the game's own domain, which the outside service knows how to shorten.
class CloudDynamicLinksProvider : public Host, public IDynamicLinkProvider {
public:
    std::string PreferedLinkPrefix; // "https://go.pipwright.example"; without one there are no links

    // None if it cannot be made.
    std::optional<Uri> GetLongLink(const DynamicLink& longLink) const;
    void RequestShortLink(const DynamicLink& longLink, const Callback<const Uri&>& onLinkCreated,
                          const Callback<>& onRequestFailed) override;

private:
    static std::string BuildDeepLink(const DynamicLink& longLink);
    static Routine InternalRequest(AsyncResult<std::string> answer, Callback<const Uri&> onLinkCreated,
                                   Callback<> onRequestFailed);
};
