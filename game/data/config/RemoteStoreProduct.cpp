/*
 * Prints a product as one line of text and names its fields for the stored form. Both places list
 * the members by hand, so a new member has to be added to each, while the defaulted comparison
 * takes it in by itself.
 */
#include "game/data/config/RemoteStoreProduct.h"

#include <fmt/format.h>

namespace {

// fmt alone would print a bool in lower case.
std::string_view Truth(bool isTrue) {
    return isTrue ? "True" : "False";
}

}

std::string RemoteStoreProduct::ToString() const {
    return fmt::format("productId: {}, title: {}, subTitle: {}, label: {}, privacy: {}, category: {}, "
                       "priceDivider: {}, isBest: {}, isDiscount: {}",
                       productId, title, subTitle, label, privacy, category, priceDivider, Truth(isBest),
                       Truth(isDiscount));
}

void RemoteStoreProduct::Fields(FieldList& f) {
    f("productId", productId);
    f("title", title);
    f("subTitle", subTitle);
    f("label", label);
    f("privacy", privacy);
    f("category", category);
    f("priceDivider", priceDivider);
    f("isBest", isBest);
    f("isDiscount", isDiscount);
}
