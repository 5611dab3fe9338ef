/*
 * Reads the init server's answer into the network's data and the environment service; both are
 * held by reference and have to outlive the parser.
 */
#pragma once
#include "game/basics/IStringParser.h"

class IEnvironmentService;
class SettingsDataMock;

// What the init server says at the start.
class SettingsHttpApiStringParser : public IStringParser {
public:
    SettingsHttpApiStringParser(SettingsDataMock& data, IEnvironmentService& environmentData)
        : data(data),
          environmentData(environmentData) {}

    bool TryParse(std::string_view response) override;

private:
    SettingsDataMock& data;
    IEnvironmentService& environmentData;
};
