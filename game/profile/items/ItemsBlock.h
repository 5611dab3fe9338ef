#pragma once
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

#include <vector>

// All things of a kind that a player can use, in a list that scrolls. What he owns of them and what he uses
// comes with his profile.
template<class Element>
class ItemsBlock : public Component {
public:
    // Marks all, and begins at the first.
    void Init() {
        ShowItems();
        ResetContainerPosition();
    }
    void ResetContainerPosition() {
        scroll->SetSpeed({});
        scroll->SetPosition({0, 1});
    }

    void Fields(FieldList& f) override {
        f("scroll", scroll);
        f("example", example);
        f("ownedCount", ownedCount);
    }

protected:
    void Created() override {
        dataService = Services::Get<IDataService>();
        networkService = Services::Get<NetworkService>();
    }

    virtual void ShowItems() = 0;
    // Once for each new element, before it shows anything.
    virtual void Connect(Element& element) = 0;

    template<class Item, class IsOwned>
    void ShowCatalogue(const std::vector<Item>& catalogue, const Item* inUse, IsOwned isOwned) {
        std::size_t owned = 0;
        for (std::size_t i = 0; i < catalogue.size(); ++i) {
            const Item& item = catalogue[i];
            const bool isAvaliable = isOwned(item);
            owned += isAvaliable;
            ElementAt(i).Init(item, isAvaliable, &item == inUse);
        }
        if (ownedCount) ownedCount->Print("{} / {}", owned, catalogue.size());
    }

    std::vector<Ref<Element>> elements; // in the order of the catalogue
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;

private:
    Element& ElementAt(std::size_t place) {
        if (place == elements.size()) {
            SceneObject& added = example->Copy(example->Parent());
            added.SetActive(true);
            elements.push_back(added.Get<Element>());
            Connect(*elements.back());
        }
        return *elements[place];
    }

    Ref<ScrollArea> scroll;
    Ref<SceneObject> example; // of an element, not active itself
    Ref<Text> ownedCount;
};
