#pragma once

// Leads a player through one way to register.
class IRegistrationController {
public:
    virtual ~IRegistrationController() = default;
    virtual void Init() = 0;
};
