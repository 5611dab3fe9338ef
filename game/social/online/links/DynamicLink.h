#pragma once
#include <map>
#include <optional>
#include <string>
#include <utility>

struct AndroidLinkParams {
    std::string PackageName;
    std::string FallbackUri = {}; // where players go who do not have the game
};

struct IosLinkParams {
    explicit IosLinkParams(const std::string& bundleId) : BundleId(bundleId), IPadBundleId(bundleId) {}

    std::string AppStoreId;
    std::string CustomScheme;
    std::string BundleId;
    std::string FallbackUri;
    std::string IPadFallbackUri;
    std::string IPadBundleId;
};

// What is seen of the link where somebody posts it.
struct SocialLinkParams {
    std::string Title = {};
    std::string Description = {};
    std::string ImageUrl = {};
};

// A link to be made, which opens the game on any phone.
struct DynamicLink {
    std::string BaseUri; // what the game is told, without its query
    std::optional<AndroidLinkParams> AndroidParams = {};
    std::optional<IosLinkParams> IosParams = {};
    std::optional<SocialLinkParams> Social = {};
    std::map<std::string, std::string> Data = {}; // the query
};
