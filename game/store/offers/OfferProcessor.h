#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Classes.h"
#include "engine/scene/Event.h"

#include <string>

class PlayerData;
class Template;

// Something that can be the game's current offer: whom it is for, what stands on its banner, and its screen.
// It is for players who see ads, once their profile has come.
class OfferProcessor : public DataAsset {
public:
    using DataAsset::DataAsset;

    static Ref<OfferProcessor> Load(std::string_view path) { return LoadData<OfferProcessor>(path); }

    Event<> OnAvailabilityChanged;

    const std::string& OfferId() const { return offerId; }
    Ref<Template> BannerContent() const { return bannerContent; }
    bool IsAvailable() const { return isAvailable; }

    virtual void Init(); // for another manager
    virtual void Subscribe();
    virtual void Unsubscribe();
    virtual bool CheckAvailability() const;
    virtual void PressBanner() { ShowOffer({}, {}, {}); }
    // False if nothing opens; none of the callbacks comes then. Otherwise noAction comes when the player has
    // closed it.
    virtual bool ShowOffer(const Callback<>& afterBuy, const Callback<>& noAction,
                           const Callback<>& buyPressAction) = 0;

    void Fields(FieldList& f) override;

protected:
    // The server can be reached, and there is somebody to show dialogs.
    static bool CanOpenScreens();

    bool profileInfoReceived = false; // since Init

private:
    void OnPlayerDataUpdatedHandler(const PlayerData&);
    void SetAvailability(bool value);

    std::string offerId;
    Ref<Template> bannerContent;
    bool isAvailable = false;
};
