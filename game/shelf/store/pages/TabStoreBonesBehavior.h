#pragma once
#include "game/ui/windows/TabBehavior.h"

#include <cstdint>
#include <string_view>

// Leads to the tile skins of one kind, in a store that has too many for one page.
class TabStoreBonesBehavior : public TabBehavior {
public:
    enum class TabType : std::uint8_t { Classic, Numeric, Stripes, Other };

    TabType target = TabType::Classic;

    void Press() override; // not while a page still moves out
    void Choose() override;
    void Unchoose() override;

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    void Show(bool isChosenNow, std::string_view look);
};
