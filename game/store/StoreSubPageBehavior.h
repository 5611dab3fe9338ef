#pragma once
#include "game/ui/windows/SubPageBehavior.h"

#include <cstdint>
#include <string>

class Animator;

// What fills a page of the store. It sits on the page's object.
class IStorePage {
public:
    virtual ~IStorePage() = default;

    // Each time before the page is seen. It opens at once, and shows its goods as they come.
    virtual void Prepare() = 0;
};

// A page of the store: where it stands among the others, what is written above it, and how it comes and goes.
class StoreSubPageBehavior : public SubPageBehavior {
public:
    enum class SubPageType : std::uint8_t { Main, Bones, ChatPacks, Avatars, Tokens, DominoChips, GoldBones };

    SubPageType pageType = SubPageType::Main;
    std::string pageLabel = "menu_store_label"; // the key of its title

    void Prepare() override;

    Animator& GetAnimator() const;

    void Fields(FieldList& f) override;
};
