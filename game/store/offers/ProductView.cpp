/*
 * Takes the id, text keys and best mark from a store product. The keys are looked up in
 * LocalizationService at each call, so the words are those it gives at that moment.
 */
#include "game/store/offers/ProductView.h"

#include "game/data/config/RemoteStoreProduct.h"
#include "game/ui/texts/LocalizationService.h"

ProductView::ProductView(const RemoteStoreProduct& product)
    : id(product.productId),
      title(product.title),
      subTitle(product.subTitle),
      label(product.label),
      isBest(product.isBest) {}

std::string ProductView::Title() const {
    return LocalizationService::I->GetString(title);
}
std::string ProductView::SubTitle() const {
    return LocalizationService::I->GetString(subTitle);
}
std::string ProductView::Label() const {
    return LocalizationService::I->GetString(label);
}
