#pragma once
#include "engine/scene/Component.h"
#include "game/basics/SecretValues.h"

#include <optional>
#include <string>
#include <vector>

class GetFreeChipsNewDialog;
class Text;

// The pack of the day below the free chips: one of three, the same all day. Where the store has none, its
// place is not there either.
class GetFreeChipsNewDialogCrazyDealController : public Component {
public:
    struct Deal {
        std::string id;
        int dominoChipsAmount = 0;

        void Fields(FieldList& f);
    };

    std::vector<Deal> products; // all three, or none

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    bool IsDealAvailable() const;
    void PrepareDeal();
    int PickDeal();

    Ref<Text> txtChipsValue;
    Ref<SceneObject> crazyDealGo;
    Ref<SceneObject> panelRectTransform; // grows to make room for it
    Ref<SceneObject> blockingPanel;      // over all else while something is bought
    Ref<GetFreeChipsNewDialog> mainDialog;

    std::optional<SecretValues> preferences;
    std::string KeyDeal;
    int todayIndex = -1;
    std::string todayDealProductId;
};
