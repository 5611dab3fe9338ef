/*
 * Runs one seat of the match: it keeps the seat's tiles in simpleBones, carries out passes, draws
 * and moves on them, and makes the halos that mark where a tile can go. A move finds its tile in
 * simpleBones, makes a halo for the place and gives the halo's object to the tile as its target.
 * The tile leaves simpleBones by itself, once it joins the table. Rules and scores come from the
 * data service's match, the shared scene from Level::I. Created() has to fetch the services before
 * the turn and halo methods can run.
 */
#include "game/match/tiles/PlayerBehavior.h"

#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/bots/AILogic.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarInfo.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("PlayerBehavior");

constexpr float handDepth = 10; // of hands before the camera

}

void PlayerBehavior::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
}

// A seat is a bot's as soon as its object carries an AILogic, so there is no flag to keep in step
// with SetRobot().
bool PlayerBehavior::IsAI() const {
    return static_cast<bool>(Object().Get<AILogic>());
}

void PlayerBehavior::SetRobot(const AiLogicSetting& setting) {
    Ref<AILogic> bot = Object().Get<AILogic>();
    // A bot that is already here is kept and only gets the new settings, so a second call does not
    // add a second AILogic.
    if (!bot) bot = &Object().Add<AILogic>();
    bot->SetAiSettings(setting);
}

// --- The hand

void PlayerBehavior::ClearBones() {
    // Goes by the objects below this one, not by simpleBones. The list is emptied afterwards, so
    // that it keeps no references to destroyed tiles.
    for (const Ref<SimpleBone>& tile : Object().GetAllDown<SimpleBone>(true)) tile->Object().DestroyNow();
    InitData();
}

// CheckAcceptable() also writes isAcceptable, and the search stops at the first tile that fits. If
// the third of seven fits, the last four keep the flag they had. An empty hand gives false.
bool PlayerBehavior::HasAcceptableBones() {
    return std::ranges::any_of(simpleBones,
                               [](const Ref<SimpleBone>& tile) { return tile->CheckAcceptable(); });
}

void PlayerBehavior::BlockBones() {
    for (const Ref<SimpleBone>& tile : simpleBones) tile->BlockBone();
}

void PlayerBehavior::BlockOtherBones(const SimpleBone& tile) {
    if (IsAI()) return;
    for (const Ref<SimpleBone>& other : simpleBones) {
        if (other != &tile) other->BlockBone();
    }
}

// Marks each tile as acceptable without looking at the open ends.
void PlayerBehavior::UnblockBones() {
    for (const Ref<SimpleBone>& tile : simpleBones) tile->UnblockBoneInHand();
}

void PlayerBehavior::UnblockBoneyardBones() {
    Level::I->BoneyardScript->UnblockBones();
}

void PlayerBehavior::ResetAllFlyingBones() {
    Level::I->TableScript->RemoveHalos();
    // A copy, so that the loop stays valid even if letting a tile go changes the hand. It is the
    // player's own hand, whichever seat the call came through.
    const std::vector<Ref<SimpleBone>> hand = Level::I->MyPlayer().simpleBones;
    for (const Ref<SimpleBone>& tile : hand) {
        tile->BlockBone();
        tile->LetGo();
    }
}

// --- His turn

void PlayerBehavior::Pass() {
    MatchData& match = dataService->Match();
    logger.Debug("Player {} Pass", match.currentPlayerIndex);
    Level::I->OnPass();
    ResetAllFlyingBones();
    // Offline the level goes on at once. Online only the player whose turn it is reports the pass;
    // for another seat's pass nothing is sent.
    if (Level::I->IsOffline()) {
        Level::I->GoOnAfterPass();
    } else if (match.IsMyTurn()) {
        logger.Debug("Pass");
        networkService->LongPass();
        UIData->ResetHaloTimer();
    }
}

void PlayerBehavior::CheckIfCanTakeMore(int playerIndex) {
    if (!Level::I->IsBoneyardEmpty()) return;
    Level::I->BoneyardScript->MoveFromTable();
    Level::I->CheckPossibleBones(playerIndex, false);
}

void PlayerBehavior::OnBoneBoneyardPick(const Bone& bone) {
    // The match forgets the tile before the heap is searched, so its boneyard is right even if no
    // such tile is found in the scene.
    dataService->Match().RemoveFromBoneyard(bone);
    logger.Debug("Boneyard Pick: {}", bone.ToString());
    const std::vector<Ref<SimpleBone>>& heap = Level::I->BoneyardBones;
    const auto found =
        std::ranges::find_if(heap, [&](const Ref<SimpleBone>& tile) { return tile->bone == bone; });
    if (found == heap.end()) return;
    // Taken out of the heap as a reference of its own, since the iterator would not survive a
    // change to the level's list.
    const Ref<SimpleBone> tile = *found;
    tile->PickByAI();
    // The match books the tile to whoever is to move, while the scene tile joins this seat's hand,
    // so this has to be called on the seat whose turn it is.
    dataService->Match().CurrentPlayerInfo().AddBone(bone);
    if (std::ranges::find(simpleBones, tile) == simpleBones.end()) simpleBones.push_back(tile);
    tile->FlyToMover();
    Level::I->UpdateUIBones();
}

void PlayerBehavior::BoneyardPickNetwork(const Bone& bone) {
    if (Level::I->IsOffline() || dataService->Match().table.IsLocked()) return;
    logger.Debug("Sending Boneyard Pick");
    networkService->BoneyardPick(bone);
    Level::I->UpdateUIBones();
}

// A move from the server. The tile of one that is known already lies on the table, so the two disagree.
void PlayerBehavior::PutTableBone(TableBoneDescription position) {
    logger.Debug("{}", position.bone.ToString());
    const auto found = std::ranges::find_if(
        simpleBones, [&](const Ref<SimpleBone>& tile) { return tile->bone.IsEqual(position.bone); });
    // Not in this hand: if it is not in the line either, the move is dropped; if it is, the table
    // is asked for anew.
    if (found == simpleBones.end()) {
        logger.Debug("Bone is null {}:{}", position.bone.Top(), position.bone.Bottom());
        const auto& train = dataService->Match().table.Train();
        if (std::ranges::find(train, position.bone, &TableBoneDescription::bone) == train.end()) return;
        logger.Debug("BONE ALREADY IN THE TRAIN");
        return networkService->ActivateTableInfoAwaiting();
    }
    const Ref<SimpleBone> tile = *found;
    tile->Object().SetActive(true);
    position.Normalize();
    // After the phone has slept, several moves come at once.
    if (position.HasParent() && !Level::I->TableScript->Find(position.parent)) {
        // The new tile needs its parent on the table. One still in the air is landed at once; if
        // it is not flying either, moves have been missed and the game is entered again.
        const Ref<SimpleBone> parent = FindFlying(position.parent);
        if (!parent) return networkService->ReturnToMissedGame();
        parent->Land();
    }
    tile->PlaceOnTable(position.HasParent() ? GetOneTargetHaloPosition(position)
                                            : GetFirstTargetHaloPosition(*tile));
}

Ref<SimpleBone> PlayerBehavior::FindFlying(const Bone& bone) {
    // Looks through all seats, as the parent may be another player's. A flying tile is still in
    // its hand's list, because only joining the table takes it out.
    for (const Ref<PlayerBehavior>& player : Level::I->Players) {
        for (const Ref<SimpleBone>& tile : player->simpleBones) {
            if (tile->bone.IsEqual(bone) && tile->IsFlying()) return tile;
        }
    }
    return nullptr;
}

// --- Where a tile can go

bool PlayerBehavior::ShowsPlaces() const {
    return !IsAI() && dataService->Match().IsMyTurn();
}

HaloScript& PlayerBehavior::MakeHalo(const TableBoneDescription& position, bool isSeen) {
    SceneObject& place = Level::I->MakeNewHalo();
    place.SetParent(&Level::I->TableScript->Object());
    place.SetActive(true);
    HaloScript& halo = place.Add<HaloScript>();
    halo.possiblePosition = position;
    halo.Place();
    // The place stays active until the halo is set up, and only then takes its final visibility. A
    // hidden halo still has its position, so it can serve as the target of a flight.
    place.SetActive(isSeen);
    return halo;
}

Ref<SceneObject> PlayerBehavior::ShowHalos(SimpleBone& pickedTile) {
    if (Level::I->TableScript->TableBones.empty()) return GetFirstTargetHaloPosition(pickedTile);
    std::vector<TableBoneDescription> positions;
    for (const Ref<TableBone>& placed : Level::I->TableScript->TableBones) {
        const Bone& parent = placed->Description().bone;
        // Tries the tile at each free side of each tile on the table; a side where it does not fit
        // yields no position.
        for (const Direction side : dataService->Match().table.GetFreeDirections(placed->Description())) {
            const auto position =
                TableBoneDescription::GenerateTableBoneDescription(pickedTile.bone, parent, side);
            if (position) positions.push_back(*position);
        }
    }
    // One position gives its halo as the target. With two, both get a halo with their score and
    // the result is null, so that the player chooses. With none the result is null too, so null
    // alone does not tell these cases apart.
    if (positions.size() == 1) return GetOneTargetHaloPosition(positions[0]);
    for (const TableBoneDescription& position : positions) {
        MakeHalo(position, ShowsPlaces()).BoardCount(CountingPossiblePointsOnTable(position));
    }
    Level::I->CameraMovement().ZoomOutAndCenter(*Level::I->TableScript);
    return nullptr;
}

// The first tile has no line to be simulated in, so its halo shows the tile's own sum. While the
// table is being rebuilt the halo is seen whoever's turn it is.
Ref<SceneObject> PlayerBehavior::GetFirstTargetHaloPosition(SimpleBone& pickedTile) {
    HaloScript& halo =
        MakeHalo(TableBoneDescription(pickedTile.bone), Level::I->IsRebuildingTable || ShowsPlaces());
    halo.BoardCount(pickedTile.bone.GetSumValue());
    return &halo.Object();
}

Ref<SceneObject> PlayerBehavior::GetOneTargetHaloPosition(const TableBoneDescription& position) {
    HaloScript& halo = MakeHalo(position, ShowsPlaces());
    halo.BoardCount(CountingPossiblePointsOnTable(position));
    Level::I->CameraMovement().ZoomOutAndCenter(*Level::I->TableScript);
    return &halo.Object();
}

// Like GetOneTargetHaloPosition(), but without working out a score for the halo.
Ref<SceneObject> PlayerBehavior::PickTheBone(const TableBoneDescription& position) {
    HaloScript& halo = MakeHalo(position, ShowsPlaces());
    Level::I->CameraMovement().ZoomOutAndCenter(*Level::I->TableScript);
    return &halo.Object();
}

int PlayerBehavior::CountingPossiblePointsOnTable(const TableBoneDescription& position) const {
    // Filled in by the callback, which gets the line as it would be with the tile laid; it stays 0
    // if the callback is not run.
    int sum = 0;
    dataService->Match().table.SimulateBone(position,
                                            [&](const TableTrain& line) { sum = line.GetTableSum(); });
    return sum;
}

// --- His portrait

void PlayerBehavior::SetLeaverAvatar() {
    if (UIData) UIData->SetAway(true);
}

void PlayerBehavior::SetDefaultAvatar() {
    if (UIData) UIData->SetAway(false);
}

void PlayerBehavior::SetAvatar() {
    // The away mark goes even when there is no picture to set.
    SetDefaultAvatar();
    if (UIData && AvatarInfo::I) UIData->Avatar->picture = AvatarInfo::I->GetUserAvatar();
}

// An opponent's tiles fly to and from his panel, wherever that is. With one opponent they stay above the
// screen.
void PlayerBehavior::LateFrame() {
    const Level& level = *Level::I;
    const bool isAllFive = dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive;
    // Here the object stays where it is: without a panel, on the player's own seat, and in All
    // Five with at most two players.
    if (!UIData || UIData->IsPlayer() || (isAllFive && level.Players.size() <= 2)) return;
    const glm::vec2 panel = UIData->Object().WorldRectangle().Center();
    glm::vec3 place = level.CameraMain->ScreenToWorld({panel, handDepth});
    // The panel's centre gives x and z; the height is the rack's.
    place.y = level.ScrollView3D->Object().WorldPosition().y;
    if (place != Object().WorldPosition()) Object().SetWorldPosition(place);
}
