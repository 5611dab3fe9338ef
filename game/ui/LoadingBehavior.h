#pragma once
#include "game/ui/DialogBehavior.h"

#include <string>

class Image;
class Text;

// Keeps players waiting while the server is asked.
class LoadingBehavior : public DialogBehavior {
public:
    void Initialize(bool fullBlackCover, bool showText, bool showAutoDraw, const std::string& message);

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    Ref<Image> back;
    Ref<SceneObject> domino;
    Ref<SceneObject> autoDrawPlate; // in its place while tiles are drawn for the player
    Ref<Text> loadingText;
};
