/*
 * Lists a product's fields under their keys; a changed key no longer meets data written with the
 * old one.
 */
#include "game/store/RemoteStoreProduct.h"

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
