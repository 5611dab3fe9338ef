/*
 * Shows one pack and raises OnClick with its data when the button is pressed. Init has to come
 * before the first press, since the event passes on the entry that Init stored. The picture is set
 * separately, because it depends on the pack's place and not on its entry.
 */
#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"

// A pack on a page of the store. It may have labels that tell of a better price, which packs begin without.
template<class Entry>
class StorePageElement : public Component {
public:
    Event<const Entry&> OnClick;

    void Init(const Entry& entry) {
        // A copy, because the list that StorePage builds is gone by the time a player presses the
        // button.
        myData = entry;
        for (const Ref<SceneObject>& label : {oldPriceText, plus, noAdsObject, saleNotification}) {
            // A pack may lack some of these labels, so unset ones are skipped.
            if (label) label->SetActive(false);
        }
        // An amount of 0 or less leaves the count blank instead of showing a 0.
        buyCount->text = entry.amountValue > 0 ? AmountHelper::GetFullText(entry.amountValue) : "";
    }
    void SetImage(const Ref<Picture>& picture) { mainImage->picture = picture; }
    void OnButtonPressed() { OnClick.Raise(myData); }

    void Fields(FieldList& f) override {
        f("buyCount", buyCount);
        f("mainImage", mainImage);
        f("oldPriceText", oldPriceText);
        f("plus", plus);
        f("noAdsObject", noAdsObject);
        f("saleNotification", saleNotification);
        f.Action("OnButtonPressed", &StorePageElement::OnButtonPressed);
    }

private:
    Ref<Text> buyCount;
    Ref<Image> mainImage;
    Ref<SceneObject> oldPriceText;
    Ref<SceneObject> plus;
    Ref<SceneObject> noAdsObject;
    Ref<SceneObject> saleNotification;
    Entry myData;
};
