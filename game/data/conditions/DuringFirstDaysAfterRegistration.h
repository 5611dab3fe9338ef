#pragma once
#include "game/data/conditions/ICondition.h"

class UserData;

// Whether the first account came to this device so many whole days ago.
class RegisteredDaysAgoCondition : public ICondition {
public:
    bool Condition() const override;

protected:
    RegisteredDaysAgoCondition(const UserData& user, int first, int last)
        : user(user),
          first(first),
          last(last) {}

private:
    const UserData& user;
    int first;
    int last;
};

class DuringFirst3DaysAfterRegistrationCondition : public RegisteredDaysAgoCondition {
public:
    explicit DuringFirst3DaysAfterRegistrationCondition(const UserData& user)
        : RegisteredDaysAgoCondition(user, 0, 3) {}
};

// Of these, the days after the third.
class DuringFirst7DaysAfterRegistrationCondition : public RegisteredDaysAgoCondition {
public:
    explicit DuringFirst7DaysAfterRegistrationCondition(const UserData& user)
        : RegisteredDaysAgoCondition(user, 4, 7) {}
};
