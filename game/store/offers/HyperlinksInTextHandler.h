#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>

class Text;

// Opens the links of its object's text when they are tapped, or nearly: the documents that came with the game
// here, and pages of the web in the browser.
class HyperlinksInTextHandler : public Component, public IPointerClick {
public:
    void PointerClick(const PointerEvent& event) override;
    void OpenSubscriptionTerms();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    std::string FindLink(glm::vec2 position) const;
    void Open(const std::string& link) const;
    std::size_t PlaceOf(std::string_view link) const;

    Ref<Text> text; // that of its own object, if no other is given
};
