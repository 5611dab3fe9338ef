/*
 * Lays the values of the outside service over the local config, which is held by reference and
 * changed in place. FinalizeInit hands the local values over as defaults, takes in what the
 * service holds already and starts a fetch. The answer leads through Apply to an activation, and
 * OnActivated copies the values once more if that brought any, then raises OnConfigFetched.
 */
#include "game/data/config/CloudRemoteConfigService.h"

#include "engine/text/Log.h"
#include "game/basics/SerializableDateTime.h"
#include "game/services/Services.h"

#include <algorithm>
#include <array>

namespace {

// All values on one line, the long ones only as they begin. Without the documents.
std::string Listed(const IRemoteConfig::Values& values) {
    constexpr std::size_t shown = 40;
    std::string list;
    for (const auto& [key, text] : values) {
        if (key.find("doc") != key.npos) continue;
        if (!list.empty()) list += ',';
        // Without a line break find gives npos, so 40 characters are the limit; append stops at
        // the end of a shorter text.
        list.append(key).append("=").append(text, 0, std::min(text.find('\n'), shown));
    }
    return list;
}

// How a fetch ended, by its status.
constexpr std::array outcomes = {"Remote data loaded and ready (last fetch time {}).",
                                 "Latest Fetch call still pending.", "Fetch throttled until {}",
                                 "Fetch failed for unknown reason"};

}

void CloudRemoteConfigService::FinalizeInit(bool successful) {
    Log::Info("Remote configuration is available: {}", successful ? "True" : "False");
    remoteConfig = Services::Get<IRemoteConfig>();
    // The local config then stays as it is, and neither event is raised here.
    if (!successful || !remoteConfig) return;
    // Has to read the config before the next line writes remote values into it, or those would be
    // handed over as the defaults.
    SetDefaults();
    UpdateLocalConfig();
    Log::Info("FinalizeInit {}", Listed(remoteConfig->Present()));
    Fetch();
}

void CloudRemoteConfigService::SetDefaults() {
    IRemoteConfig::Values defaults;
    for (const auto& [key, value] : config.GetData()) defaults.emplace(key, value.ToString());
    remoteConfig->SetDefaults(defaults).OnEnd().Add(this, &CloudRemoteConfigService::OnDefaultsSet);
}

void CloudRemoteConfigService::OnDefaultsSet(const AsyncResult<>& answer) {
    Log::Info("Set Defaults {}", answer.IsCancelled() ? "canceled." : "completed!");
}

void CloudRemoteConfigService::Fetch() {
    remoteConfig->Fetch().OnEnd().Add(this, &CloudRemoteConfigService::Apply);
}

void CloudRemoteConfigService::Apply(const AsyncResult<IRemoteConfig::Fetched>& answer) {
    using Status = IRemoteConfig::FetchStatus;
    const auto [status, time] = answer.Value();
    if (answer.IsCancelled()) {
        Log::Info("Fetch canceled.");
    } else {
        const bool hasFailed = status == Status::Throttled || status == Status::Failed;
        Log::Info("Fetch {}", hasFailed ? "encountered an error." : "completed successfully!");
        const std::string when = SerializableDateTime(time).ToString();
        // The status is the index, so outcomes has to keep the order of FetchStatus; texts without
        // a place for the time ignore it.
        const char* outcome = outcomes[static_cast<std::size_t>(status)];
        Log::Info("{}", fmt::format(fmt::runtime(outcome), when));
        // Comes before the activation, so a failed fetch can still be followed by OnConfigFetched.
        if (hasFailed) OnConfigFetchFailed.Raise();
    }
    // What an earlier run has fetched may still wait for it.
    remoteConfig->Activate().OnEnd().Add(this, &CloudRemoteConfigService::OnActivated);
}

void CloudRemoteConfigService::OnActivated(const AsyncResult<bool>& answer) {
    if (answer.IsCancelled()) return Log::Info("Activate Fetch canceled.");
    Log::Info("Activate Fetch completed!");
    Log::Info("Activate Fetch: {}", answer.Value() ? "True" : "False");
    Log::Info("Set Remote config completed!");
    Log::Info("OnRemoteConfigSet {}", Listed(remoteConfig->Present()));
    if (answer.Value()) UpdateLocalConfig();
    OnConfigFetched.Raise(config);
}

void CloudRemoteConfigService::UpdateLocalConfig() {
    for (const auto& [key, text] : remoteConfig->Present()) {
        const Value* local = config.GetValue(key);
        if (!local) continue; // of another version of the game
        // Read works on a copy that begins as the local value, since GetValue gives only a pointer
        // to const.
        Value value = *local;
        if (!value.Read(text)) Log::Error("The remote value of {} has another type: {}", key, text);
        config.SetValue(key, value);
    }
}
