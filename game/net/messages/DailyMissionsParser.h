#pragma once

class MissionsData;
struct WebResponse;

// Takes over the day's missions.
class DailyMissionsParser {
public:
    explicit DailyMissionsParser(MissionsData& missions) : missions(missions) {}

    // True if there are any.
    bool Parse(const WebResponse& reply);

private:
    MissionsData& missions;
};
