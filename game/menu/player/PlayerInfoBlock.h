#pragma once
#include "engine/scene/Component.h"
#include "game/store/StoreBuyableItem.h"

class IDataService;
class NetworkService;
class PlayerData;
class Text;

// The player's name and balances at the top of the menu. A balance leads to where there is more.
class PlayerInfoBlock : public Component {
public:
    void UpdateValues();

    void OpenStoreChips() { OpenStore(StoreBuyableItem::DominoChips); }
    void OpenStoreGoldBone() { OpenStore(StoreBuyableItem::GoldBones); }
    void OpenStoreTokens() { OpenStore(StoreBuyableItem::Token); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void TakePlayer(const PlayerData&) { UpdateValues(); }
    void OnNewLevel();
    void OpenStore(StoreBuyableItem currency);
    bool IsNewPlayer() const;

    Ref<Text> gbValue;
    Ref<Text> chipsValue;
    Ref<Text> tokensValue;
    Ref<Text> nameValue;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
