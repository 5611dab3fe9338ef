#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/data/goods/StoreBuyableItem.h"
#include "game/store/StoreSubPageBehavior.h"

#include <string>
#include <string_view>

class EngineLog;
class GoodsElement;
class IDataService;
class NetworkService;
class PlayerData;

// A page of the store whose goods the server lists, and sells for chips or gold bones. If the list takes its
// time the player waits, but no longer than for any other answer. Nothing is sold to a finger under which the
// goods have only just come.
class CataloguePage : public Component, public IStorePage {
public:
    void Prepare() override;

    void Fields(FieldList& f) override { f("element", element); }

protected:
    explicit CataloguePage(const EngineLog& log) : log(log) {}

    void Created() override;
    void Enabled() override;
    void LateFrame() override;

    virtual void RequestCatalogue() = 0;
    virtual bool IsOwned(std::string_view id) const = 0;

    void RemoveGoods();
    // The operation of the page is called when the player wants to buy it.
    template<class Element, class Page, class Data>
    Element& AddGoods(void (Page::*buy)(const Data&)) {
        SceneObject& added = element->Copy(element->Parent());
        added.SetActive(true);
        movedAt = Clock::RealTime();
        Element& goods = *added.Get<Element>();
        goods.OnClick.Add(static_cast<Page*>(this), buy);
        return goods;
    }
    Ref<GoodsElement> FindGoods(std::string_view id) const;
    void MarkOwned();
    void EndLoading() { Stop(loading); }

    struct Purchase {
        StoreBuyableItem what;
        StoreBuyableItem currency; // that the player pays with
        const std::string& id;
        const std::string& buyId;
        int price;
    };
    void Buy(const Purchase& purchase);
    virtual void TakeBought(const std::string& id);

    const EngineLog& log;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;

private:
    Routine HoldPlayer();
    void TakePlayer(const PlayerData&) { MarkOwned(); }

    Ref<SceneObject> element; // an example of the goods, and the last child of where they lie
    Handle loading;
    glm::vec3 place{0};
    double movedAt = 0; // the page, or its goods have come
};
