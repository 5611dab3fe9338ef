#pragma once
#include "engine/draw/Color.h"
#include "game/data/GameplayConstants.h"
#include "game/data/GeneralData.h"
#include "game/data/Graphics.h"
#include "game/data/IData.h"
#include "game/data/OldUiFlow.h"
#include "game/data/RematchData.h"
#include "game/data/goods/StoreData.h"

#include <string>
#include <vector>

// Colours that mean something in lists.
struct ColorsData {
    Color DefaultBlockColor{0.9f, 0.67f, 0, 1};
    Color DefaultBorderColor{0.78f, 0.78f, 0.78f, 1};
    Color BestBuyColor{0.75f, 0.03f, 0.03f, 1};
    Color BlockedTextColor{0.49f, 0.49f, 0.49f, 1};
    Color OwnedColor{0.47f, 0.83f, 0.43f, 1};
    Color OnlineColor{0.47f, 0.83f, 0.43f, 1};
    Color OfflineColor{0.86f, 0.07f, 0.03f, 1};
    Color FacebookColor = Color::Hex(0x0084d0);
};

// The pages that the game opens.
struct UrlsData {
    std::string PrivacyUrl = "https://pipwright.example/privacy";
    std::string TermsUrl = "https://pipwright.example/terms";
    std::string AndroidAppLink = "https://store.example/apps/details?id=example.pipwright";
    std::string IosAppLink = "https://appstore.example/app/pipwright";
    std::string PlayGamesLink = "https://store.example/apps/details?id=example.playgames";
};

// The packs of phrases that the store offers.
struct ChatPackData {
    std::vector<ChatPackStoreData> ChatPackList;

    // In the order that the packs tell. Those that the player has not seen yet stay marked as new.
    void SetChatPackData(std::vector<ChatPackStoreData> list);
};

struct AdvertisingIdData {
    std::string AdvertisingId = "editor";

    // Asks the phone, whose player may have changed it. What was known last if the phone does not tell.
    const std::string& GetAdvertisingId();
};

// All that is neither the account's nor a match's: the player's options, fixed numbers, colours and links,
// and what the menu has to remember.
class SettingsData : public IData {
public:
    explicit SettingsData(IDataService& dataService) : General(dataService) {}

    GeneralData General;
    RematchData Rematch;
    ColorsData Colors;
    ::Graphics Graphics;
    UrlsData Urls;
    ::GameplayConstants GameplayConstants;
    ChatPackData ChatPack;
    AdvertisingIdData AdvertisingId;
    ::OldUiFlow OldUiFlow;

    // The options stay.
    void Reset() override { Rematch.Reset(); }
};
