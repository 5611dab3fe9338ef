/*
 * Fills the chips page from its configuration, then picks its header key: the upsell one while the
 * condition asks for it.
 */
#include "game/store/pages/PackPages.h"

namespace {

constexpr std::string_view needChipsKey = "menu_dialog_upsell_domino_chips_header";
constexpr std::string_view chipsKey = "menu_store_domino_chips_label";

}

void ChipsStorePage::Prepare() {
    StorePage::Prepare();
    Object().Get<StoreSubPageBehavior>()->pageLabel =
        needChipsUpsellCondition.NeedToFormatStoreHeader() ? needChipsKey : chipsKey;
}
