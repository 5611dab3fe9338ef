#pragma once
#include "engine/scene/Classes.h"
#include "game/ui/texts/LocalizationStack.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The phrases of the chat packs have keys of their own. The server knows the packs by other names.
struct ChatPackLocalizationConfig {
    std::vector<std::string> serverIds;
    std::vector<std::string> localizationIds; // in the same order

    std::optional<std::string> TryGetLocalizationId(std::string_view serverId) const;

    void Fields(FieldList& f);
};

// The languages that the game speaks.
class LocalizationResourcesLinks : public DataAsset {
public:
    using DataAsset::DataAsset;

    Ref<LocalizationStack> En;
    Ref<LocalizationStack> Pt;
    Ref<LocalizationStack> Es;
    Ref<LocalizationStack> EsMx;
    ChatPackLocalizationConfig chatPackLocalizationConfig;

    void Fields(FieldList& f) override;
};
