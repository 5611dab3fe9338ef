#pragma once
#include "engine/scene/Classes.h"
#include "engine/ui/PanelStyle.h"
#include "engine/ui/TextStyle.h"

#include <string_view>
#include <vector>

// How the parts of the interface look, by name: assets/config/Styles.xml.
class Styles : public DataAsset {
public:
    // Null if there is none of that name.
    static const PanelStyle* FindPanel(std::string_view name);
    static const TextStyle* FindText(std::string_view name);

    // A stand-in and one log line if there is none of that name.
    static const PanelStyle& Panel(std::string_view name);
    static const TextStyle& Text(std::string_view name);

    using DataAsset::DataAsset;
    void Fields(FieldList& f) override;

private:
    // A style as it stands in the file, with its name.
    template<class Style>
    struct Entry {
        Style style;
        void Fields(FieldList& f) {
            f("name", style.name);
            style.Parts(f);
        }
    };

    std::vector<Entry<PanelStyle>> panels;
    std::vector<Entry<TextStyle>> texts;
};
