#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/WindowType.h"

class Text;

// Says above a row of cards what is played there, and by how many; or that there is no connection.
class RowHeading : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void Show(WindowType window);
    void ShowConnection();

    Ref<Text> title;
    Ref<SceneObject> players;
    Ref<SceneObject> morePlayers; // two icons more, for four
    Ref<Text> playersText;
    Ref<SceneObject> noConnection;
    Ref<SceneObject> back; // to the menu, which needs a connection
};
