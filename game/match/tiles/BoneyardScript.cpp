/*
 * Looks after the heap of undrawn tiles: lays it out, brings it to the table and back, and decides
 * when its tiles may be drawn. GenerateBoneyardBones scatters tiles over random cells, turns them
 * apart, pulls them together and leaves them blocked. Coming to the table, gliding or at once,
 * ends in UnblockBones, which opens the tiles if CanDraw allows it. CanDraw joins the flag from
 * SetPlayerDraws, the match data and the list of marks, so a mark that still lies holds back the
 * next draw.
 */
#include "game/match/tiles/BoneyardScript.h"

#include "engine/draw/MeshView.h"
#include "engine/input/HitBox.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/scenery/BoneCreator.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/RectangleMathTools.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("BoneyardScript");

// Where the tiles lie at first, in parts of half the heap's size: a place for each of up to 14.
constexpr int BoneCellsColumnNumber = 5, BoneCellsRowNumber = 3;
constexpr glm::vec2 cellSize{2.67f / BoneCellsColumnNumber, 1.44f / BoneCellsRowNumber};
constexpr glm::vec2 firstCorner{-1.25f, -0.89f};

constexpr int turnStep = 3; // degrees
constexpr int mostSteps = 10;
constexpr float moveSeconds = 1;
constexpr float markHeight = 0.1f;
constexpr int markOrder = 20; // after the board, which lies below it
constexpr float markOpacity = 0.35f;

std::vector<glm::vec2> RandomCells() {
    std::vector<glm::vec2> cells;
    for (int column = 0; column < BoneCellsColumnNumber; ++column) {
        for (int row = 0; row < BoneCellsRowNumber; ++row) {
            cells.push_back(firstCorner + (glm::vec2(column, row) + 0.5f) * cellSize);
        }
    }
    // This has to come before the shuffle, while the last cell is still column 4, row 2;
    // afterwards a random cell would be lost instead.
    cells.pop_back(); // the corner stays free
    Random::Shuffle(cells);
    return cells;
}

bool OverlapsAnother(const SceneObject& tile) {
    const Ref<HitBox> box = tile.Get<HitBox>();
    // The tile is compared with its siblings under the same parent, and those without a HitBox are
    // passed over.
    return std::ranges::any_of(tile.Parent()->Children(), [&](const SceneObject* other) {
        const Ref<HitBox> otherBox = other->Get<HitBox>();
        return other != &tile && otherBox && box->Overlaps(*otherBox);
    });
}

}

void BoneyardScript::Fields(FieldList& f) {
    f("boneyardOnTablePosition", boneyardOnTablePosition);
    f("placeBelowPhrase", placeBelowPhrase);
    f("levelCamera", levelCamera);
    f("halfSize", halfSize);
    f("invitation", invitation);
}

void BoneyardScript::Created() {
    dataService = Services::Get<IDataService>();
    startPosition = Object().WorldPosition();
    startRotation = Object().WorldRotation();
}

// --- The heap

void BoneyardScript::GenerateBoneyardBones(std::span<const Bone> freeBones) {
    logger.Debug("GenerateBoneyardBones !!!");
    std::vector<glm::vec2> cells = RandomCells();
    Level::I->BoneyardBones.clear();
    for (const Bone& bone : freeBones) {
        // There are 5 * 3 - 1 = 14 cells, and bones beyond that number get no tile.
        if (cells.empty()) break;
        SimpleBone& tile = *BoneCreator::Create(bone, &Object()).Get<SimpleBone>();
        tile.bone = bone;
        tile.SetState(SimpleBone::BoneState::OnBoneyard);
        PlaceAnyhow(tile, cells.back());
        cells.pop_back();
    }
    GetBoneyardBonesTight();
    BlockBones();
}

// Face down, turned until it overlaps no other.
void BoneyardScript::PlaceAnyhow(SimpleBone& tile, glm::vec2 cell) {
    const float thickness = dataService->Settings().GameplayConstants.BoneSize.z;
    const glm::vec3 offset(cell.x * halfSize.x, thickness / 2, cell.y * halfSize.y);
    tile.Object().SetWorldPosition(Object().WorldPosition() + offset);
    const int first = Random::Range(0, 360);
    // From a random angle, turns of 3 to 363 degrees make 121 tries. If none is free, the tile
    // keeps the last angle tried.
    for (int turned = turnStep; turned <= 360 + turnStep; turned += turnStep) {
        tile.Object().SetAngles({0, first + turned, 180});
        if (!OverlapsAnother(tile.Object())) return;
    }
}

// From the inside outwards, each towards the middle until it would touch another.
void BoneyardScript::GetBoneyardBonesTight() {
    std::vector<Ref<SimpleBone>>& tiles = Level::I->BoneyardBones;
    std::ranges::sort(tiles, {},
                      [](const Ref<SimpleBone>& tile) { return glm::length(tile->Object().Position()); });
    const RectangleMathTools tools(*dataService);
    const float step = dataService->Settings().GameplayConstants.BoneSize.y / 5;
    // The innermost tile stays where it is, so the walk begins with the second. The sorting lets
    // inner tiles settle before outer ones close in on them.
    for (std::size_t i = 1; i < tiles.size(); ++i) {
        SceneObject& tile = tiles[i]->Object();
        glm::vec3 way = tile.WorldPosition() - Object().WorldPosition();
        way.y = 0;
        // A tile right on the middle has no direction to go, and normalize would divide by zero.
        if (glm::length(way) < 1e-5f) continue;
        way = glm::normalize(way) * step;
        const auto touches = [&](const Ref<SimpleBone>& other) {
            return other != tiles[i] && tools.IsIntersecting2D(tile, other->Object());
        };
        // Ten steps of a fifth of BoneSize.y carry a tile at most twice that length. The step that
        // makes it touch another is undone and ends its walk.
        for (int moved = 0; moved < mostSteps; ++moved) {
            tile.SetWorldPosition(tile.WorldPosition() - way);
            if (std::ranges::none_of(tiles, touches)) continue;
            tile.SetWorldPosition(tile.WorldPosition() + way);
            break;
        }
    }
}

void BoneyardScript::DestroyBoneyardBones() {
    for (const Ref<SimpleBone>& tile : Object().GetAllDown<SimpleBone>(true)) tile->Object().DestroyNow();
    Level::I->BoneyardBones.clear();
}

// --- Coming and going

// It hangs on the camera, and so does the heap from when it sets out for it.
SceneObject& BoneyardScript::PlaceOnTable() const {
    return Level::I->tutorialGame ? *placeBelowPhrase : *boneyardOnTablePosition;
}

void BoneyardScript::MoveToTable() {
    isOnTable = true;
    // CanDraw is false while a mark lies, so one left over would keep UnblockBones from opening
    // the tiles on arrival.
    TakeAllMarks();
    // Only the height changes: on leaving, the heap returns to its x and z from Created, but at
    // the height its place on the table has now.
    startPosition.y = PlaceOnTable().WorldPosition().y;
    SoundManager::PlayOneShot(SoundEffectType::BoneyardArrived);
    Move(true);
}

void BoneyardScript::MoveFromTable() {
    if (!isOnTable) return;
    isOnTable = false;
    SoundManager::PlayOneShot(SoundEffectType::BoneyardLeave);
    Move(false);
}

void BoneyardScript::Move(bool toTable) {
    levelCamera->CanZoom = !toTable;
    // A move still under way has to end first, or two routines would set the position in turn. An
    // arrival stopped here does not get as far as UnblockBones.
    Stop(moving);
    Object().SetParent(toTable ? &PlaceOnTable() : nullptr);
    moving = Start(MoveTo(toTable));
    Level::I->MoveBoneHand(false, false);
}

Routine BoneyardScript::MoveTo(bool toTable) {
    const glm::vec3 position = Object().WorldPosition();
    const glm::quat rotation = Object().WorldRotation();
    if (toTable) invitation->SetActive(true);
    for (float t = 0; t < 1; co_await NextFrame()) {
        // Cut off at 1, so that the last pass lands exactly on the goal whatever the length of the
        // frame.
        t = std::min(t + Clock::Delta() / moveSeconds, 1.0f);
        // Read anew in each frame, since the place on the table moves with the camera during the
        // glide.
        const glm::vec3 end = toTable ? PlaceOnTable().WorldPosition() : startPosition;
        const glm::quat endRotation = toTable ? PlaceOnTable().WorldRotation() : startRotation;
        Object().SetWorldPosition(glm::mix(position, end, t));
        Object().SetWorldRotation(glm::slerp(rotation, endRotation, t));
    }
    // On the way out the invitation is hidden only here, once the heap has arrived.
    invitation->SetActive(toTable);
    if (toTable) UnblockBones();
    if (Level::I->tutorialGame) Level::I->tutorialGame->NextPhrase(false);
}

// Reaches the same end as MoveToTable, but without the sound, the glide or the tutorial's next
// phrase, and startPosition keeps its height.
void BoneyardScript::MoveToTableImmediately() {
    isOnTable = true;
    TakeAllMarks();
    levelCamera->CanZoom = false;
    Stop(moving);
    Object().SetParent(&PlaceOnTable());
    Object().SetWorldPosition(PlaceOnTable().WorldPosition());
    Object().SetWorldRotation(PlaceOnTable().WorldRotation());
    invitation->SetActive(true);
    UnblockBones();
    Level::I->MoveBoneHand(false, false);
}

// Unlike MoveFromTable, this does not ask isOnTable first, so it puts the heap back even in the
// middle of a glide.
void BoneyardScript::MoveFromTableImmediately() {
    isOnTable = false;
    levelCamera->CanZoom = true;
    Stop(moving);
    Object().SetParent(nullptr);
    Object().SetWorldPosition(startPosition);
    Object().SetWorldRotation(startRotation);
    invitation->SetActive(false);
}

// --- Drawing

void BoneyardScript::SetPlayerDraws(bool isNow) {
    playerDraws = isNow;
    if (!isNow) BlockBones();
}

bool BoneyardScript::CanDraw() const {
    const MatchData& match = dataService->Match();
    return playerDraws && halos.empty() && match.HasToDraw(match.myPlayerIndex);
}

void BoneyardScript::BlockBones() {
    for (const Ref<SimpleBone>& tile : Level::I->BoneyardBones) tile->BlockBone();
}

void BoneyardScript::UnblockBones() {
    // The number is brought up to date even when the player may not draw.
    UpdateBonesNumber();
    if (!CanDraw()) return;
    for (const Ref<SimpleBone>& tile : Level::I->BoneyardBones) tile->UnblockBone();
}

void BoneyardScript::UpdateBonesNumber() {
    const std::size_t count = dataService->Match().boneyard.size();
    Level::I->DynamicElementScript->UpdateBoneyardBonesNumber(static_cast<int>(count));
}

SceneObject& BoneyardScript::LeaveMark(const SceneObject& tile) {
    SceneObject& mark = Level::I->MakeNewHalo();
    halos.push_back(&mark);
    mark.SetParent(&Object());
    mark.SetWorldPosition(tile.WorldPosition() + glm::vec3(0, markHeight, 0));
    // A tile face down is already turned 180 degrees about z, so another 180 makes a full turn and
    // the mark lies face up at the tile's own angle.
    mark.SetWorldRotation(tile.WorldRotation() * RotationFromAngles({0, 0, 180}));
    MeshView& seen = *mark.Get<MeshView>();
    seen.material.OwnCopy().SetOrder(markOrder);
    seen.color.a = markOpacity;
    mark.SetActive(true);
    return mark;
}

void BoneyardScript::TakeMark(SceneObject& mark) {
    // CanDraw goes by this list, so taking the last mark off it makes drawing possible again.
    std::erase(halos, &mark);
    mark.Destroy();
}

void BoneyardScript::TakeAllMarks() {
    for (const Ref<SceneObject>& mark : halos) {
        // TakeMark would not do here, as it erases from the very list this loop walks over.
        if (mark) mark->Destroy();
    }
    halos.clear();
}
