#pragma once
#include "engine/scene/SceneObject.h"

class IDataService;
class Text;

// The player's tokens, and those that he can fetch for nothing. Where none is left, a zero pulses.
class TokenDisplay : public Component {
public:
    void UpdateWindow();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<Text> tokenCount;
    Ref<Text> freeTokenCount;
    Ref<SceneObject> zeroToken; // not everywhere
    Ref<IDataService> dataService;
};
