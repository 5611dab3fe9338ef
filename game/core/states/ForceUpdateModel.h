#pragma once
#include "game/data/SettingsData.h"
#include "game/ui/IUrlOpener.h"

#include <memory>
#include <string>
#include <utility>

// What a player reads whose game is too old for the servers, and the page of the store that has the new one.
class ForceUpdateModel {
public:
    ForceUpdateModel(std::unique_ptr<IUrlOpener> opener, const UrlsData& urlsData, std::string header,
                     std::string message, std::string bttnText)
        : Header(std::move(header)),
          Message(std::move(message)),
          BttnText(std::move(bttnText)),
          opener(std::move(opener)),
          urlsData(urlsData) {}

    const std::string Header;
    const std::string Message;
    const std::string BttnText;

    void GoToMarket() const { opener->OpenURL(urlsData.AndroidAppLink); }

private:
    std::unique_ptr<IUrlOpener> opener;
    const UrlsData& urlsData;
};
