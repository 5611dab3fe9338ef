/*
 * Lays a shadow object under one tile and turns it with the tile's heading. Follow binds the tile
 * and places the shadow at once; after that LateFrame places it again only when the tile's place
 * version has changed, and switches it off when the tile is gone or inactive.
 */
#include "game/scenery/BoneShadow.h"

#include "engine/draw/MeshView.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float restingHeight = 0.15f; // of the middle of a tile that lies on the cloth
constexpr float fadePerUnit = 0.25f;

}

void BoneShadow::Follow(const SceneObject& tile, bool newIsOffCloth) {
    ShadowParent = &tile;
    isOffCloth = newIsOffCloth;
    Object().Get<MeshView>()->material = Material::Load(isOffCloth ? "table/RackShadow" : "table/Shadow");
    Object().SetActive(true);
    Place();
}

void BoneShadow::LateFrame() {
    if (!ShadowParent || !ShadowParent->IsActiveInHierarchy()) {
        Object().SetActive(false);
    } else if (ShadowParent->PlaceVersion() != placeVersion) {
        Place();
    }
}

void BoneShadow::Place() {
    placeVersion = ShadowParent->PlaceVersion();
    const glm::vec3 tile = ShadowParent->WorldPosition();
    const glm::vec3 right = ShadowParent->WorldRotation() * glm::vec3(1, 0, 0);
    // Off the cloth the shadow keeps a fixed distance below the tile, so its faintness stays at
    // about 0 whatever the height.
    const float ground = isOffCloth ? tile.y - restingHeight : 0;
    Object().SetWorldPosition({tile.x, ground, tile.z});
    Object().SetAngles({0, glm::degrees(std::atan2(-right.z, right.x)), 0});
    // A tile whose middle is 1.15 over the cloth gives (1.15 - 0 - 0.15) * 0.25 = 0.25, so alpha
    // is 0.75; from 4.15 up it is 0.
    const float faintness = std::clamp((tile.y - ground - restingHeight) * fadePerUnit, 0.0f, 1.0f);
    Object().Get<MeshView>()->color.a = 1 - faintness;
}
