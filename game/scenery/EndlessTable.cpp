/*
 * Enlarges the table once at its creation and, if a theme is set by then, gives the cloth colour
 * to a copy of its material.
 */
#include "game/scenery/EndlessTable.h"

#include "engine/draw/MeshView.h"
#include "engine/scene/SceneObject.h"
#include "game/data/rooms/RoomThemes.h"

namespace {

constexpr float scaleFactor = 1.6f;

}

void EndlessTable::Created() {
    ScaleTable();
}

void EndlessTable::ScaleTable() {
    Object().SetScale(scaleFactor);
    SetMaterial();
}

void EndlessTable::SetMaterial() {
    if (roomData) Object().Get<MeshView>()->material.OwnCopy().SetColor("_Color", roomData->cloth);
}
