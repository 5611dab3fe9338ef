/*
 * Offers the registration version through IVersionService, with no copy held in the object.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/services/IVersionService.h"

class RegistrationVersionService : public Host, public IVersionService {
public:
    std::string Version() const override;
    void SetVersion(std::string_view version) override;
};
