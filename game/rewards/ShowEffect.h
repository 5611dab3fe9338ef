#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/theme/AnimationParams.h"

class IStoreBuyableItem;
class Image;
class Text;

// How long something large that was won comes, stays and goes.
class ShowEffectParams : public DataAsset {
public:
    using DataAsset::DataAsset;

    static Ref<ShowEffectParams> Load(std::string_view path) { return LoadData<ShowEffectParams>(path); }

    Ref<AnimationParams> showAnimation;
    Ref<AnimationParams> hideAnimation;
    float stayDuration = 0;

    float effectDuration() const { return showAnimation->duration + stayDuration + hideAnimation->duration; }

    void Fields(FieldList& f) override {
        f("showAnimation", showAnimation);
        f("hideAnimation", hideAnimation);
        f("stayDuration", stayDuration);
    }
};

// It comes to where it can be seen well, and leaves for another place, where it is gone.
class ShowEffect : public Component {
public:
    // In pixels of the screen.
    void Init(Ref<ShowEffectParams> params, glm::vec3 startPosition, glm::vec3 newShowPosition,
              glm::vec3 newHidePosition);
    void Execute();

private:
    Routine ShowAndHideRoutine();
    Routine AnimationRoutine(glm::vec3 target, Ref<AnimationParams> animation);

    glm::vec3 showPosition{0};
    glm::vec3 hidePosition{0};
    Ref<ShowEffectParams> effectParams;
};

// A currency with its amount.
class ShowBigCurrencyEffect : public ShowEffect {
public:
    void ShowItem(const IStoreBuyableItem& item);

    void Fields(FieldList& f) override;

private:
    Ref<Image> picture;
    Ref<Text> text;
};
