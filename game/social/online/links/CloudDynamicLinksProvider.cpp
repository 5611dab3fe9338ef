/*
 * Turns a DynamicLink into one long address and has ILinks shorten it. The game's own link is
 * nested: BuildDeepLink writes it first, and GetLongLink packs it as a single parameter behind
 * PreferedLinkPrefix. The outcome reaches the caller through one of the two callbacks.
 */
#include "game/social/online/links/CloudDynamicLinksProvider.h"

#include "engine/services/ILinks.h"
#include "game/services/Services.h"
#include "game/social/online/links/UriBuilder.h"

std::string CloudDynamicLinksProvider::BuildDeepLink(const DynamicLink& longLink) {
    UriBuilder link;
    link.SetUrl(longLink.BaseUri);
    for (const auto& [name, value] : longLink.Data) link.AddParameter(name, value);
    return link.ToString();
}

std::optional<Uri> CloudDynamicLinksProvider::GetLongLink(const DynamicLink& longLink) const {
    UriBuilder link;
    link.SetUrl(PreferedLinkPrefix);
    // Leaves out empty values, so unset fields do not appear in the link.
    const auto add = [&link](std::string_view name, const std::string& value) {
        if (!value.empty()) link.AddParameter(name, value);
    };
    add("link", BuildDeepLink(longLink));
    if (const auto& android = longLink.AndroidParams) {
        add("androidPackage", android->PackageName);
        add("androidFallback", android->FallbackUri);
    }
    if (const auto& ios = longLink.IosParams) {
        add("iosBundle", ios->BundleId);
        add("iosStoreId", ios->AppStoreId);
        add("iosScheme", ios->CustomScheme);
        add("iosFallback", ios->FallbackUri);
        add("ipadBundle", ios->IPadBundleId);
        add("ipadFallback", ios->IPadFallbackUri);
    }
    if (const auto& social = longLink.Social) {
        add("title", social->Title);
        add("description", social->Description);
        add("image", social->ImageUrl);
    }
    // Without a prefix the text begins with "?", which is no scheme, so Read gives none.
    return Uri::Read(link.ToString());
}

void CloudDynamicLinksProvider::RequestShortLink(const DynamicLink& longLink,
                                                 const Callback<const Uri&>& onLinkCreated,
                                                 const Callback<>& onRequestFailed) {
    const std::optional<Uri> link = GetLongLink(longLink);
    // Here the failure is reported before RequestShortLink returns, without asking ILinks.
    if (!link) return onRequestFailed();
    Start(InternalRequest(Services::Get<ILinks>()->Shorten(link->Text()), onLinkCreated, onRequestFailed));
}

// Takes its parameters by value, because it goes on after the caller's references may have ended.
Routine CloudDynamicLinksProvider::InternalRequest(AsyncResult<std::string> answer,
                                                   Callback<const Uri&> onLinkCreated,
                                                   Callback<> onRequestFailed) {
    const std::optional<Uri> link = Uri::Read(co_await answer);
    link ? onLinkCreated(*link) : onRequestFailed();
}
