#pragma once
#include "engine/scene/Component.h"

#include <string>

class Text;

// Shows a text in the player's language, also after that has changed.
//
//     <Text style="button"/><LocalizedUIText localizationKey="button_cancel"/>
//
// Without a key, the text beside it is taken for one if the language knows it. So it is enough to write
//
//     <object use="parts/MainButton" text="button_cancel"/>
//
// since the labels of all parts have one of these. Where code has written something else, it leaves that.
//
// What stands beside a number, as "points" does, has another text for one, whose key ends with "_singular".
class LocalizedUIText : public Component {
public:
    std::string localizationKey;
    bool uppercase = false;

    void ReinitializeLocalization(const std::string& newKey);
    void CountAs(int number);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Routine Subscribe();
    void OnLocalizationUpdateHandler();
    void SetText();

    bool isSubscribed = false;
    bool isForOne = false;
    std::string key; // the one above, or the text that was written beside it
    std::string shown;
};
