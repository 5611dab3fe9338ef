#include "game/menu/rooms/RoomBigBlocksGrid.h"

#include "engine/ui/Rows.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChooseRoomData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomPromotionInfo.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/net/NetworkService.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <array>

namespace {

constexpr float secondsBetweenQuestions = 1;

// Draw and Block have no tables there.
constexpr std::array onlyAllFives = {SceneType::UnderTheSea, SceneType::ArabianNight,
                                     SceneType::MonteCarloRetreat, SceneType::VipClub};

bool IsKnown(const RoomFromServerData& room) {
    return std::ranges::find(RoomThemes::All(), room.name, &RoomTheme::name) != RoomThemes::All().end();
}

}

void RoomBigBlocksGrid::Fields(FieldList& f) {
    BigBlocksGrid::Fields(f);
    f("card", card);
}

::WindowType RoomBigBlocksGrid::WindowType() const {
    return playerCount == 2 ? ::WindowType::RoomScrollTwo : ::WindowType::RoomScrollFour;
}

void RoomBigBlocksGrid::Created() {
    Services::Get<IDataService>()->RoomsCollection().OnUpdate.Add(this, &RoomBigBlocksGrid::Refresh);
}

void RoomBigBlocksGrid::Filter(const Callback<const ChooseRoomData&>& newOnSelect) {
    onSelect = newOnSelect;
}

void RoomBigBlocksGrid::SetSelectedRoom(const RoomData& data) {
    playerCount = data.PlayersMax() > 2 ? 4 : 2;
}

void RoomBigBlocksGrid::SetScrollToRoom(const RoomPromotionInfo& wanted) {
    onSelect = {};
    playerCount = wanted.playerCount;
    showAtOpenNextTime = wanted.sceneType;
    if (IsActive()) Open();
}

// --- Opening

void RoomBigBlocksGrid::Enabled() {
    BigBlocksGrid::Enabled();
    Open();
}

void RoomBigBlocksGrid::Open() {
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(playerCount);
    SetupRoomBlocks();
    if (Blocks().empty()) {
        Start(AskForRooms());
        return;
    }
    OpenAt(showAtOpenNextTime ? IndexOf(*showAtOpenNextTime) : BestRoom());
    showAtOpenNextTime.reset();
    if (std::exchange(startMatchImmediately, false)) CurrentRoom()->StartMatchImmediately();
}

void RoomBigBlocksGrid::OpenAt(int index) {
    SetScrollToElement(std::max(index, 0));
    CurrentRoom()->SetAsChosenRoom();
    Start(HideLoading());
}

Routine RoomBigBlocksGrid::HideLoading() {
    co_await While([] { return RoomLoader::I && !RoomLoader::I->IsLoaded(); });
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
}

// The player can leave meanwhile.
Routine RoomBigBlocksGrid::AskForRooms() {
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    while (Blocks().empty()) {
        Services::Get<NetworkService>()->GetRooms();
        co_await Seconds(secondsBetweenQuestions);
    }
}

// --- The row

std::vector<RoomFromServerData> RoomBigBlocksGrid::OfferedRooms() const {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const bool isAllFives = dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive;
    const bool hasLess = !isAllFives && PW1930_AbTestCondition(dataService->RemoteConfig()).Condition();
    std::vector<RoomFromServerData> rooms;
    for (const RoomFromServerData& room : dataService->RoomsCollection().CurrentRoomFromServerData()) {
        if (room.isTournament || !IsKnown(room)) continue;
        const SceneType type = RoomThemes::TypeOf(room.name);
        const bool isLeftOut = hasLess && std::ranges::find(onlyAllFives, type) != onlyAllFives.end();
        if (type != SceneType::ZezedaRirav && !isLeftOut) rooms.push_back(room);
    }
    std::ranges::stable_sort(rooms, {}, &RoomFromServerData::wager);
    return rooms;
}

void RoomBigBlocksGrid::SetupRoomBlocks() {
    ShowRows(OfferedRooms(), *card, [&](SceneObject& shown, const RoomFromServerData& room) {
        const Ref<RoomBlockParameters> block = shown.Get<RoomBlockParameters>();
        block->onSelect = onSelect;
        block->SetRoomData(room);
    });
    Init();
}

// The server has told its rooms anew.
void RoomBigBlocksGrid::Refresh() {
    if (!IsActive()) return;
    const bool wasEmpty = Blocks().empty();
    SetupRoomBlocks();
    if (wasEmpty && !Blocks().empty()) OpenAt(BestRoom());
}

// --- Where it opens

Ref<RoomBlockParameters> RoomBigBlocksGrid::RoomAt(std::size_t index) const {
    return Blocks()[index]->Object().Get<RoomBlockParameters>();
}

Ref<RoomBlockParameters> RoomBigBlocksGrid::CurrentRoom() const {
    return CurrentCenteredElement()->Object().Get<RoomBlockParameters>();
}

int RoomBigBlocksGrid::IndexOf(SceneType type) const {
    for (std::size_t i = 0; i < Blocks().size(); ++i) {
        if (RoomAt(i)->Theme().type == type) return static_cast<int>(i);
    }
    return 0;
}

// For a newcomer the first one, later the last one that he has the chips and the level for.
int RoomBigBlocksGrid::BestRoom() const {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const RemoteConfigData& config = dataService->RemoteConfig();
    if (dataService->User().gamesAmount.total <= config.TotalGamesMoveToFirstRoom)
        return IndexOf(SceneType::ZozudoRuvizi);
    const bool needsLevel = PW1916_AbTestCondition(config).Condition();
    int best = 0;
    for (std::size_t i = 0; i < Blocks().size(); ++i) {
        const Ref<RoomBlockParameters> room = RoomAt(i);
        const int level = PW1916_LevelEarnedCondition::GetLevelBySceneType(room->Theme().type);
        const bool isOpen = !needsLevel || level <= dataService->Player().Level();
        if (!isOpen || !dataService->User().CheckMoney(CurrencyType::DominoChips, room->Room().wager)) break;
        best = static_cast<int>(i);
    }
    return RoomAt(static_cast<std::size_t>(best))->Room().wager == 0 ? IndexOf(SceneType::ZozudoRuvizi)
                                                                     : best;
}
