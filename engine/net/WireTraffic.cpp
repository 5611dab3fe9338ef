#include "engine/net/Certificates.h"
#include "engine/net/Traffic.h"
#include "engine/net/Wire.h"
#include "engine/scene/Clock.h"
#include "engine/text/Log.h"

namespace {

class SocketTraffic final : public Traffic {
    bool Move() override { return Sockets::Move(); }
    bool KeepTime() override { return Sockets::KeepTime(); }
    bool WaitsForOthers() const override { return Sockets::WaitForOthers(); }
};

}

void Sockets::Surroundings::Join() {
    static SocketTraffic& traffic = *new SocketTraffic; // never destroyed, as the sockets
    static_cast<void>(traffic);
}

double Sockets::Surroundings::Time() {
    return Clock::RealTime();
}

const std::string& Sockets::Surroundings::TrustedCertificates() {
    return Certificates::Added();
}

void Sockets::Surroundings::Warn(const std::string& message) {
    Log::Warning("{}", message);
}
