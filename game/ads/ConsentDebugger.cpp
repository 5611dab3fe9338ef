/*
 * Collects diagnostic lines about consent. They all pass through LogEvent, which stamps them with
 * the seconds since construction, keeps them in memory and writes them to the log. The two dumps
 * build their lines from the consent service, and a standard exception thrown there becomes text
 * in the log.
 */
#include "game/ads/ConsentDebugger.h"

#include "engine/scene/Clock.h"
#include "engine/services/IConsent.h"
#include "game/basics/LogProvider.h"
#include "game/services/Services.h"

#include <exception>

ConsentDebugger::ConsentDebugger() : sessionStartTime(Clock::RealTime()) {
    LogEvent("SESSION_START");
}

void ConsentDebugger::LogEvent(std::string_view eventName) {
    // An event two and a half seconds after construction begins with "[2.500s]".
    eventLog.push_back(fmt::format("[{:.3f}s] {}", Clock::RealTime() - sessionStartTime, eventName));
    LogProvider::GetLogger("ConsentDebugger").Info("{}", eventLog.back());
}

std::string ConsentDebugger::Read(const std::string& key) {
    const Ref<IConsent> consent = Services::Get<IConsent>();
    if (!consent) return "<missing>";
    try {
        return consent->Read(key).value_or("<missing>");
    } catch (const std::exception& error) {
        return fmt::format("<android_error: {}>", error.what());
    }
}

bool ConsentDebugger::HasAnyTcfSignal() {
    const std::string text = Read("IABTCF_TCString");
    // Read begins its substitutes with an angle bracket, so "<missing>" is no signal. The test for
    // an empty text has to come first, as front() needs a character.
    return !text.empty() && text.front() != '<';
}

bool ConsentDebugger::IsGdprRegion() {
    // A missing or unreadable value is not "1" either and gives false.
    return Read("IABTCF_gdprApplies") == "1";
}

void ConsentDebugger::DumpNativeConsentState(std::string_view label) {
    const std::string purposes = Read("IABTCF_PurposeConsents");
    // Purposes are numbered from 1, the characters from 0: purpose 3 is purposes[2]. With "101"
    // purposes 1 and 3 are allowed, while 4 is not, because the string is too short for it.
    const auto allows = [&](std::size_t purpose) {
        return purposes.size() >= purpose && purposes[purpose - 1] == '1';
    };
    LogEvent(fmt::format("[{}] HasTCF={} | gdprApplies={} | P1={} P3={} P4={}", label, HasAnyTcfSignal(),
                         Read("IABTCF_gdprApplies"), allows(1), allows(3), allows(4)));
    try {
        LogEvent(fmt::format("[{}] FULL_DUMP={}", label, Services::Get<IConsent>()->Describe()));
    } catch (const std::exception& error) {
        LogEvent(fmt::format("[{}] NATIVE_DUMP_ERROR: {}", label, error.what()));
    }
}

void ConsentDebugger::DumpMediationState(std::string_view label,
                                         const std::optional<IAdvertising::Region>& region) {
    try {
        const Ref<IConsent> consent = Services::Get<IConsent>();
        std::string line = fmt::format("[{}] HasUserConsent={} | DoNotSell={}", label, consent->IsGiven(),
                                       consent->IsSaleRefused());
        if (region)
            line += fmt::format(" | Country={} | Geography={}", region->country,
                                region->needsConsent ? "GDPR" : "Other");
        LogEvent(line);
    } catch (const std::exception& error) {
        LogEvent(fmt::format("[{}] MEDIATION_DUMP_ERROR: {}", label, error.what()));
    }
}
