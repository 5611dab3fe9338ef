#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

template<class PageType = void>
class PagesWindowBehavior;

// A screen with several pages. A step back leads from each of them to the main one.
template<>
class PagesWindowBehavior<void> : public FullscreenWindowBehavior {
public:
    Ref<SceneObject> CurrentPage;

    virtual void Back() = 0;
    bool AtMainPage() const { return CurrentPage == mainPage; }
    bool StepBack() override {
        if (AtMainPage()) return false;
        Back();
        return true;
    }

    void Fields(FieldList& f) override {
        FullscreenWindowBehavior::Fields(f);
        f("pages", pages);
    }

protected:
    std::vector<Ref<SceneObject>> pages;
};

// The same, with a kind for each page.
template<class PageType>
class PagesWindowBehavior : public PagesWindowBehavior<> {
public:
    virtual void SwitchPage(PageType targetType) = 0;
};
