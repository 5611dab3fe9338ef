#pragma once
#include "engine/scene/Component.h"

class Animator;
class Image;
class SimplePlayerInfo;
class Text;

// A seat in the bracket of a tournament: free, or somebody's, who may have lost there.
class TournamentPlayerUI : public Component {
public:
    bool IsInitialized() const { return isInitialized; } // somebody sits there
    bool IsLost() const { return isLost; }

    void Initialize(const SimplePlayerInfo& player);
    void Remove();
    void Lost();

    void Fields(FieldList& f) override;

private:
    void Show();
    void Hide();

    Ref<Text> Name;
    Ref<Image> Avatar;
    Ref<Animator> animator;
    bool isInitialized = false;
    bool isLost = false;
};
