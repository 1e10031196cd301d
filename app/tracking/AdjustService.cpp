/*
 * Starts the attribution kit once the service switch and the age check allow it, then passes event
 * tokens on to it. Initialize sets the session parameters, starts the kit with the logging
 * callbacks above it and only then raises the flag that TrackEvent looks at. An event that arrives
 * before that, or after a refused start, is logged as a warning and dropped, not queued.
 */
#include "app/tracking/AdjustService.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/information/BuildInformation.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LoginService.h"

namespace Havrel {
namespace {

void LogEvent(std::string_view token, bool wasSent) {
    HvLogger::Log(fmt::format("Adjust event \"{}\" {}.", token,
                              wasSent ? "was succesfully sent" : "could not be sent"));
}

void LogSession(std::string_view message, bool hasSucceeded) {
    HvLogger::Log(fmt::format("Adjust session {} with message \"{}\".", hasSucceeded ? "succesful" : "failed",
                              message));
}

void LogAttribution(const AttributionKit::Attribution& attribution) {
    using Attribution = AttributionKit::Attribution;
    // Pairs each log label with a pointer to its member, so a new attribution field needs only one
    // more entry here for the loop below to print it.
    constexpr std::pair<std::string_view, std::string Attribution::*> Fields[] = {
        {"trackerToken", &Attribution::TrackerToken}, {"trackerName", &Attribution::TrackerName},
        {"network", &Attribution::Network},           {"campaign", &Attribution::Campaign},
        {"adgroup", &Attribution::Adgroup},           {"creative", &Attribution::Creative},
        {"clicklabel", &Attribution::ClickLabel},     {"adid", &Attribution::Adid}};
    HvLogger::Log("Attribution changed");
    for (const auto& [label, field] : Fields)
        HvLogger::Log(fmt::format("Attribution {}: \"{}\"", label, attribution.*field));
}

}  // namespace

void AdjustService::Initialize(const AnalyticsModel& model) {
    // Either condition ends the start before the kit is touched, and _initialized stays false.
    if (_root->GetBinding<OvrinNet::DisabledServices>()->IsDisabled("ADJUST") ||
        !CoppaGdprUtil::GetCoppaAndGdprDisabled())
        return HvLogger::Log("Adjust deactivated due to build status or Coppa.");
    // Both parameters are set before Start so that the session it opens can carry them. A missing
    // nopra identifier is sent as an empty string.
    _kit->SessionParameters.Set("accountId", std::to_string(_root->GetBinding<LoginService>()->AccountId()));
    _kit->SessionParameters.Set("nopra", model.NopraIdentifier.value_or(""));
    _kit->Start({.AppToken = _root->GetBinding<OvrinNet::Configuration>()->GetString("AdjustAppToken"),
                 .IsTestEnvironment = _root->GetBinding<OvrinNet::BuildInformation>()->IsDevelopment,
                 .EventEnded = LogEvent,
                 .SessionEnded = LogSession,
                 .AttributionChanged = LogAttribution});
    _initialized = true;
    HvLogger::Log("Initialized successfully.");
}

void AdjustService::TrackEvent(std::string_view eventToken) {
    // The age check is repeated for each event, so a state that changes after the start also stops
    // tracking.
    if (!_initialized || !CoppaGdprUtil::GetCoppaAndGdprDisabled())
        return HvLogger::LogWarning("Adjust is not initialized or user is underage.");
    _kit->Track(eventToken);
}

}  // namespace Havrel
