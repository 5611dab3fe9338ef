/*
 * Marks the rings that the player has won and the one he wears, and sends a newly chosen one to
 * the server. A derived class brings the element and connects its events to Wear.
 */
#pragma once
#include "game/profile/RingInfo.h"
#include "game/profile/items/ItemsBlock.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <string>

// The rings of all rooms. The player can wear one of those that he has won.
template<class Element>
class AllRings : public ItemsBlock<Element> {
protected:
    void Enabled() override {
        this->networkService->OnProfileInfoUpdate.AddForNow(this, &AllRings::ShowItems);
    }

    void ShowItems() override {
        const PlayerData& player = this->dataService->Player();
        const std::string& worn = player.activeCharm.id;
        const auto isOwned = [&player](const RingData& ring) {
            return std::ranges::find(player.rings, ring._id, &RingServerData::id) != player.rings.end();
        };
        // ShowCatalogue finds the worn ring by its address, so the pointer has to lead into
        // ringsData itself; a copy would match nothing. An empty id stands for no ring and is not
        // looked up.
        this->ShowCatalogue(RingInfo::I->ringsData, worn.empty() ? nullptr : RingInfo::I->GetRing(worn),
                            isOwned);
    }

    void Wear(const RingData& ring) {
        SoundManager::PlayOneShot(SoundEffectType::ApplyItem);
        this->networkService->SetActiveCharm(ring._id);
    }
};
