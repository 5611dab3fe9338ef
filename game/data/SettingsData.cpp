/*
 * Takes over new lists of chat packs and keeps the advertising id that was known last.
 */
#include "game/data/SettingsData.h"

#include "engine/services/IPhone.h"
#include "engine/text/Log.h"
#include "game/services/Services.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

void ChatPackData::SetChatPackData(std::vector<ChatPackStoreData> list) {
    for (ChatPackStoreData& pack : list) {
        // Looks in the old list while it still stands: a pack marked as new there stays new, even
        // if the incoming one is not.
        const auto known = std::ranges::find(ChatPackList, pack._id, &ChatPackStoreData::_id);
        if (known != ChatPackList.end()) pack.isNew |= known->isNew;
    }
    ChatPackList = std::move(list);
    std::ranges::stable_sort(ChatPackList, {}, [](const ChatPackStoreData& pack) {
        // Compared as numbers, so "10" comes after "9"; a text without a number counts as 0. Equal
        // ones keep the order in which they came.
        return std::strtol(pack.order.c_str(), nullptr, 10);
    });
    Log::Info("ChatPacks: {}", ChatPackList.size());
}

const std::string& AdvertisingIdData::GetAdvertisingId() {
    const Ref<IPhone> phone = Services::Get<IPhone>();
    const std::string told = phone ? phone->AdvertisingId() : "";
    if (!phone) Log::Info("Something went wrong with advertising id");
    // An empty answer leaves the id from before.
    if (!told.empty()) AdvertisingId = told;
    return AdvertisingId;
}
