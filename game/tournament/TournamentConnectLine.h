#pragma once
#include "engine/scene/SceneObject.h"

#include <string_view>
#include <vector>

class Image;

// Leads in the bracket of a tournament from a table to the one where its winner plays next. How far those lie
// apart depends on the screen: so it is not seen before it knows.
class TournamentConnectLine : public Component {
public:
    // Ends so much above or below the middle of the next table.
    void Init(float deltaY);
    // In brass if this player has gone that way.
    void ShowWayOf(std::string_view playerId);

    void Fields(FieldList& f) override;

protected:
    void Created() override { Object().SetActive(false); }

private:
    Ref<SceneObject> rectTransform;
    Ref<SceneObject> targetHeight; // the next table
    Ref<SceneObject> fromHeight;
    std::vector<Ref<Image>> parts;
};
