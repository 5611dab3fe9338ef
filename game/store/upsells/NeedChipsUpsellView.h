#pragma once
#include "engine/ui/Observable.h"
#include "engine/ui/Window.h"
#include "game/data/goods/StoreData.h"

#include <string>
#include <string_view>
#include <vector>

class LocalizationService;
class Text;

// The packs of chips that the server has, for a player who lacks some.
class NeedChipsUpsellModel {
public:
    static constexpr std::string_view HeaderKey = "menu_dialog_upsell_domino_chips_header";

    NeedChipsUpsellModel(const LocalizationService& localizationService,
                         const std::vector<DominoChipsCurrency>& dominoChipsCurrencies);

    std::string TxtHeader() const;
    const std::vector<std::string>& TxtsAmount() const { return txtsAmount; }

private:
    const LocalizationService& localizationService;
    std::vector<std::string> txtsAmount; // a pack without chips has none
};

class NeedChipsUpsellViewModel : public Host {
public:
    explicit NeedChipsUpsellViewModel(const NeedChipsUpsellModel& model)
        : TxtHeader(model.TxtHeader()),
          TxtsAmount(model.TxtsAmount()) {}

    Observable<std::string> TxtHeader;
    Observable<std::vector<std::string>> TxtsAmount;
};

// Has a place for each of the first packs. Those that are not needed are hidden.
class NeedChipsUpsellView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    void ShowAmounts(const std::vector<std::string>& amounts);

    Ref<Text> txtHeader;
    std::vector<Ref<SceneObject>> packs; // the text of each is its amount
};
