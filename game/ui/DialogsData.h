#pragma once
#include "game/ui/UniversalDialogType.h"

#include <string_view>

// What a kind of dialog says, as keys of texts.
struct DialogContentProvider {
    UniversalDialogType dialogType;
    std::string_view headerId;
    std::string_view messageId;
    std::string_view yesMessageId = {};
    std::string_view noMessageId = {};
    bool highPriority = false; // closes all others, and keeps others away
};

class DialogsData {
public:
    static const DialogContentProvider& GetDialogContent(UniversalDialogType type);
};
