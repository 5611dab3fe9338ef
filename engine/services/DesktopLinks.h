#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/ILinks.h"

// Links that tests open.
class DesktopLinks : public DesktopService, public ILinks {
public:
    void Open(const std::string& link) { RaiseLater(OnOpened, link); }
};
