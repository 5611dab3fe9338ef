#pragma once
#include "engine/scene/Ref.h"

#include <string>

class ILogsHandler;

// Sends today's log to both of the team's chat services. The log tells how that ends.
void SendLogs(const Ref<ILogsHandler>& logsHandler, const std::string& comment);
