#pragma once
#include "engine/scene/Component.h"
#include "game/store/StoreSubPageBehavior.h"

class IDataService;
class NetworkService;
class PlayerData;
class Text;

// The player's name and balances at the top of the menu. A balance leads to where there is more.
class PlayerInfoBlock : public Component {
public:
    // The balances count up or down to what the player has now.
    void UpdateValues();
    void ShowValues(float seconds); // for which they count

    void OpenStoreChips() { OpenStore(StorePageType::DominoChips); }
    void OpenStoreGoldBone() { OpenStore(StorePageType::GoldBones); }
    void OpenStoreTokens() { OpenStore(StorePageType::Tokens); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    using StorePageType = StoreSubPageBehavior::SubPageType;

    void TakePlayer(const PlayerData&) { UpdateValues(); }
    void OnNewLevel();
    void OpenStore(StorePageType page);
    bool IsNewPlayer() const;

    Ref<Text> gbValue;
    Ref<Text> chipsValue;
    Ref<Text> tokensValue;
    Ref<Text> nameValue; // not everywhere
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
