#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IPhoneNotifications.h"

#include <map>

// A desktop has nobody who would show them: they are received if the game still runs at their time.
class DesktopNotifications : public DesktopService, public IPhoneNotifications {
public:
    Permission nextPermission = Permission::Authorized; // what the player will answer
    std::string scheduleError;

    AsyncResult<Permission> AskPermission() override {
        return AnswerLater([this] { return permission = nextPermission; });
    }
    Permission PresentPermission() const override { return permission; }
    State PresentState() const override;

    AsyncResult<std::string> Schedule(const PhoneNotification& notification) override;
    AsyncResult<std::vector<PhoneNotification>> Scheduled() override;

private:
    struct Waiting {
        PhoneNotification notification;
        Handle delivery;
    };

    void Deliver(const std::string& id);

    Permission permission = Permission::NotDetermined;
    std::map<std::string, Waiting> waiting;
};
