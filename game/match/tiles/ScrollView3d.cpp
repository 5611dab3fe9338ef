#include "game/match/tiles/ScrollView3d.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshView.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/data/Situation.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/hud/UIManager.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float spacing = 0.1f; // between tiles, in parts of their width
constexpr float sortPace = 15, layoutPace = 5;
constexpr float secondsToSort = 0.2f;
constexpr float inside = 0.05f; // how far within the fade the row's end may come
constexpr float arrowDelta = 0.009f;
constexpr float unitsASecond = 10; // while a tile is brought into view
constexpr float towardsPlayer = -1.08f;
constexpr float arrowsBeforeTiles = -1.7f;
constexpr float arrowMargin = 0.008f;
constexpr float margin = 0.01f; // between the panels and the row, in parts of the screen

}

void ScrollView3d::Fields(FieldList& f) {
    f("contentHolder", contentHolder);
    f("leftArrow", leftArrow);
    f("rightArrow", rightArrow);
    f("featherBorder", featherBorder);
    f.Action("ScrollByClick", &ScrollView3d::ScrollByClick);
}

void ScrollView3d::Started() {
    Clear();
    Reset();
    CalculateFeather();
    SetColors();
    Screen::OnResized.Add(this, &ScrollView3d::FollowScreen);
}

// As soon as the panels beside it have found their places. The row begins at its end again, or at a tile that
// can be laid, and the line is seen to both of its ends.
Routine ScrollView3d::FitToScreen() {
    co_await NextFrame();
    const bool isPlaying = Situation::PresentState() == GameState::Game; // not behind a search or a bracket
    if (isPlaying) Level::I->CameraMovement().ZoomOutAndCenter(*Level::I->TableScript);
    CalculateFeather();
    for (SceneObject* const tile : contentHolder->Children()) FadeAtEnds(*tile);
    Stop(bringing);
    Reset();
    RearrangeLayout(true);
    co_await Seconds(secondsToSort);
    canPlay = false;
}

void ScrollView3d::SetColors() const {
    if (!ColorfulUIData::I) return;
    for (const Ref<SceneObject>& arrow : {leftArrow, rightArrow}) {
        arrow->Find("sign")->Get<Image>()->color = ColorfulUIData::I->HaloGameUIColor;
    }
}

float ScrollView3d::Across(glm::vec3 point) const {
    return Level::I->CameraMain->WorldToViewport(point).x;
}

// The row has the room between the player's panel and the chat button.
void ScrollView3d::CalculateFeather() {
    const Ref<UIManager> layout = Level::I->UIManager;
    if (!layout) return;
    const Rect panel = layout->leftBotPanelRect->WorldRectangle(),
               chat = layout->chatButton->WorldRectangle();
    const float width = Level::I->CanvasOverlay->Object().WorldRectangle().size.x;
    featherBorder.x = panel.Max().x / width + margin - featherBorder.y;
    featherBorder.z = chat.min.x / width - margin + featherBorder.y;
    PlaceArrow(*leftArrow, featherBorder.x + featherBorder.y + arrowMargin);
    PlaceArrow(*rightArrow, featherBorder.z - featherBorder.y - arrowMargin);
}

// At this part of the screen's width, before the tiles.
void ScrollView3d::PlaceArrow(SceneObject& arrow, float across) const {
    const Camera& camera = *Level::I->CameraMain;
    const float depth = camera.WorldToScreen(Object().WorldPosition()).z + arrowsBeforeTiles;
    const float x = (2 * across - 1) * camera.HalfView(depth).x;
    arrow.SetPosition({x - Object().Position().x, 0, arrowsBeforeTiles});
}

void ScrollView3d::AddElement(SceneObject& tile) {
    CalculateFeather();
    FadeAtEnds(tile);
}

void ScrollView3d::FadeAtEnds(SceneObject& tile) const {
    for (const Ref<SceneObject>& part : {Ref<SceneObject>(&tile), tile.Find("rackShadow")}) {
        const Ref<MeshView> view = part ? part->Get<MeshView>() : nullptr;
        if (!view) continue;
        Material& material = view->material.OwnCopy();
        material.SetNumber("_Border", featherBorder.x);
        material.SetNumber("_BorderFeather", featherBorder.y);
        material.SetNumber("_EndBorder", featherBorder.z);
    }
}

// A row that is too long to lie in the middle of the screen makes use of all the room on its right.
float ScrollView3d::ShiftOfRow(float width) const {
    const Camera& camera = *Level::I->CameraMain;
    const float half = camera.HalfView(camera.WorldToScreen(contentHolder->WorldPosition()).z).x;
    const float leftRoom = half * (1 - 2 * (featherBorder.x + featherBorder.y));
    const float rightRoom = half * (2 * (featherBorder.z - featherBorder.y) - 1);
    return std::clamp(width / 2 - leftRoom, 0.0f, std::max(rightRoom - width / 2, 0.0f));
}

void ScrollView3d::RearrangeLayout(bool isSort) {
    const auto tiles = contentHolder->Children();
    const float step = 1 + spacing;
    const float width = step * static_cast<float>(tiles.size());
    float x = ShiftOfRow(width) - width / 2;
    for (SceneObject* const child : tiles) {
        if (const Ref<SimpleBone> tile = child->Get<SimpleBone>()) {
            tile->SetAcceleration(isSort ? sortPace : layoutPace);
            tile->MoveToLocally({x + 0.5f, 0, 0});
        }
        x += step;
    }
}

void ScrollView3d::CreatePlaceholder(SimpleBone& tile) {
    if (PlaceHolder) PlaceHolder->DestroyNow();
    const bool isInRow = tile.Object().Parent() == contentHolder.Get();
    const int index = isInRow ? tile.Object().Index() : -1;
    PlaceHolder = &SceneObject::New("Placeholder", contentHolder);
    PlaceHolder->Add<SimpleBone>().bone = tile.bone;
    PlaceHolder->SetIndex(index);
    if (isInRow) PlaceHolder->SetPosition(tile.Object().Position());
    tile.Object().SetParent(nullptr);
}

// --- Scrolling

void ScrollView3d::Scroll(float deltaX) {
    const auto tiles = contentHolder->Children();
    if (tiles.empty() || deltaX == 0) return;
    // Never farther than until the end of the row is seen.
    const float room =
        deltaX > 0 ? featherBorder.x + featherBorder.y + inside - Across(tiles.front()->WorldPosition())
                   : Across(tiles.back()->WorldPosition()) - (featherBorder.z - featherBorder.y - inside);
    if (room <= 0) return;
    const Camera& camera = *Level::I->CameraMain;
    const float depth = camera.WorldToScreen(contentHolder->WorldPosition()).z;
    const float unitsAcross = 2 * camera.HalfView(depth).x;
    const float units =
        std::min(std::abs(deltaX) / static_cast<float>(camera.PixelSize().x), room) * unitsAcross;
    contentHolder->SetPosition(contentHolder->Position() + glm::vec3(std::copysign(units, deltaX), 0, 0));
}

void ScrollView3d::Scroll(SceneObject& intoView) {
    Stop(bringing);
    bringing = Start(BringIntoView(&intoView));
}

bool ScrollView3d::IsSeen(const SceneObject& tile, float distance) const {
    const float at = Across(tile.WorldPosition());
    return at > featherBorder.x + featherBorder.y + distance &&
           at < featherBorder.z - featherBorder.y - distance;
}

Routine ScrollView3d::BringIntoView(Ref<SceneObject> tile) {
    float distance = 0;
    while (tile && !IsSeen(*tile, distance)) {
        const bool isLeft = Object().WorldPosition().x >= tile->WorldPosition().x;
        const float step = unitsASecond * Clock::Delta() * (isLeft ? 1 : -1);
        contentHolder->SetPosition(contentHolder->Position() + glm::vec3(step, 0, 0));
        distance = inside;
        co_await NextFrame();
    }
}

void ScrollView3d::ScrollByClick(bool isRight) {
    const auto tiles = contentHolder->Children();
    if (!tiles.empty()) Scroll(isRight ? *tiles.back() : *tiles.front());
}

// When the player's turn comes he sees a tile that he can lay.
void ScrollView3d::ShowPlayable() {
    SceneObject* playable = nullptr;
    for (SceneObject* const child : contentHolder->Children()) {
        const Ref<SimpleBone> tile = child->Get<SimpleBone>();
        if (!tile || !tile->IsInHand() || !tile->isAcceptable) continue;
        if (!playable || IsSeen(*child, 0)) playable = child;
    }
    const bool couldPlay = std::exchange(canPlay, playable != nullptr);
    if (playable && !couldPlay) Scroll(*playable);
}

// An arrow at each end beyond which there are more.
void ScrollView3d::LateFrame() {
    ShowPlayable();
    const auto tiles = contentHolder->Children();
    const bool isEmpty = tiles.empty();
    const float fade = featherBorder.y / 2 - arrowDelta;
    const float half = 0.5f;
    leftArrow->SetActive(!isEmpty && Across(tiles.front()->WorldPosition() - glm::vec3(half, 0, 0)) <
                                         featherBorder.x + fade);
    rightArrow->SetActive(!isEmpty && Across(tiles.back()->WorldPosition() + glm::vec3(half, 0, 0)) >
                                          featherBorder.z - fade);
}

// --- A new hand

void ScrollView3d::Clear() {
    while (!contentHolder->Children().empty()) contentHolder->Children().back()->DestroyNow();
}

void ScrollView3d::Reset() {
    contentHolder->SetPosition({0, contentHolder->Position().y, towardsPlayer});
}
