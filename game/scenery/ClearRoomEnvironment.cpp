/*
 * Waits for the room loader's event, then switches off the table's siblings, if it has a parent,
 * and raises OnCreateEndlessTable. Without a table in the scene it does neither.
 */
#include "game/scenery/ClearRoomEnvironment.h"

#include "engine/scene/Scenes.h"
#include "game/scenery/EndlessTable.h"
#include "game/scenery/RoomLoader.h"

void ClearRoomEnvironment::Created() {
    if (RoomLoader::I) RoomLoader::I->OnRoomLoaded.Add(this, &ClearRoomEnvironment::ClearEnvironment);
}

void ClearRoomEnvironment::ClearEnvironment() {
    const Ref<EndlessTable> table = Scenes::Find<EndlessTable>(true);
    if (!table) return;
    if (const SceneObject* room = table->Object().Parent()) {
        for (SceneObject* const part : room->Children()) {
            if (part != &table->Object()) part->SetActive(false);
        }
    }
    OnCreateEndlessTable.Raise();
}
