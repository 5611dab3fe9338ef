/*
 * Lays a shadow under a tile, turns it with the tile and fades it as the tile rises. Follow binds
 * it to a tile and places it; after that LateFrame moves it only when the tile's place version has
 * changed, and hides it when the tile is gone or inactive.
 */
#include "game/table/BoneShadow.h"

#include "engine/draw/MeshView.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float restingHeight = 0.15f; // of the middle of a tile that lies on the cloth
constexpr float fadePerUnit = 0.25f;

}

void BoneShadow::Follow(const SceneObject& tile, Ground newGround) {
    ShadowParent = &tile;
    ground = newGround;
    Object().Get<MeshView>()->material =
        Material::Load(ground == Ground::Cloth ? "table/Shadow" : "table/RackShadow");
    Object().SetActive(true);
    Place();
}

void BoneShadow::LateFrame() {
    if (!ShadowParent || !ShadowParent->IsActiveInHierarchy()) {
        // Only Follow makes it active again.
        Object().SetActive(false);
    } else if (ShadowParent->PlaceVersion() != placeVersion) {
        Place();
    }
}

// As a tile comes down, its shadow slips under its neighbours.
float BoneShadow::GroundHeight(float tileHeight) const {
    const float underTile = tileHeight - restingHeight;
    switch (ground) {
    case Ground::Cloth: return 0;
    // Rises with the tile, up to 0.3: a tile at 0.15 gives 0, one at 0.45 or higher gives 0.3.
    case Ground::Line: return std::clamp(underTile, 0.0f, 2 * restingHeight);
    case Ground::Board: return underTile;
    }
    return 0;
}

void BoneShadow::Place() {
    placeVersion = ShadowParent->PlaceVersion();
    const glm::vec3 tile = ShadowParent->WorldPosition();
    const glm::vec3 right = ShadowParent->WorldRotation() * glm::vec3(1, 0, 0);
    const float height = GroundHeight(tile.y);
    Object().SetWorldPosition({tile.x, height, tile.z});
    // Only the turn about the vertical axis is taken over, so the shadow stays flat when the tile
    // tilts.
    Object().SetAngles({0, glm::degrees(std::atan2(-right.z, right.x)), 0});
    // On the cloth, a tile at 0.15 has a full shadow, at 2.15 half of it, and from 4.15 on none.
    const float faintness = std::clamp((tile.y - height - restingHeight) * fadePerUnit, 0.0f, 1.0f);
    Object().Get<MeshView>()->color.a = 1 - faintness;
}
