/*
 * Sends the bytes of each observed event to a validation service and logs what it answers. Init
 * makes sure that the log category exists and registers a Validation as observer. From then on
 * Validate posts an event, Report judges the status of the answer, and LogResults writes a line
 * for each result.
 */
#include "sdk/analytics/upload/EventValidator.h"

#include "engine/log/Debug.h"
#include "engine/web/WebRequest.h"
#include "sdk/analytics/OstrelAnalyticsService.h"
#include "sdk/analytics/upload/AnalyticsWebService.h"
#include "sdk/common/logging/LoggerManager.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

constexpr Logger ValidatorLog(EventValidator::LogCategory);

LogLevel LevelOf(std::string_view severity) {
    // The match is exact, including upper and lower case; a severity that fits none of the four
    // gives None.
    for (const LogLevel level : {LogLevel::Error, LogLevel::Warn, LogLevel::Info, LogLevel::Debug}) {
        if (severity == EnumName(level)) return level;
    }
    return LogLevel::None;
}

void LogResults(std::string_view eventName, const LooseValue& answer) {
    const LooseList* results = answer["results"].If<LooseList>();
    // A missing total counts as 0, so a list of results without one is not logged.
    if (!results || answer["total"].ToInteger().value_or(0) <= 0) return;
    for (const LooseValue& result : *results) {
        const std::string severity = EntryText(result["severity"]);
        ValidatorLog.Log(LevelOf(severity), nullptr, "Event Validation {}: {}\n{}", severity, eventName,
                         ToJson(result));
    }
}

class Validation final : public Trackable {
public:
    explicit Validation(const std::string& endpoint)
        : _url(endpoint.substr(0, endpoint.find('/', endpoint.find("//") + 2)) + "/event/validate") {}

    void Validate(const SentEvent& event) {
        const WebRequest request{.Method = "POST",
                                 .Url = _url,
                                 .RequestHeaders = {{"Content-Type", ContentTypeOf(event.Schema)}},
                                 .Body = std::string(AsText(event.Bytes)),
                                 .Timeout = std::chrono::seconds(60)};
        // Only the name goes into the handler, as `event` is a reference that need not last until
        // the answer.
        request.Send()->Completed += {this, [this, name = event.Schema.Name](AsyncOperation& answer) {
                                          Report(name, static_cast<const WebOperation&>(answer));
                                      }};
    }

private:
    void Report(std::string_view eventName, const WebOperation& answer) {
        if (answer.ResponseCode() / 100 != 2) {
            // Warns once for each run of failures: of 503, 503, 200, 503 the first and the last
            // are logged, because the 200 sets the flag again.
            if (!std::exchange(_sendWarning, false)) return;
            return Debug::LogWarning(fmt::format("Analytics event validation service is not responding: {0}",
                                                 answer.ResponseCode()));
        }
        _sendWarning = true;
        try {
            LogResults(eventName, ParseJson(answer.Data()));
        } catch (const std::exception& failure) {
            ValidatorLog.Warn("The answer of the event validation service can't be read: {}", failure.what());
        }
    }

    const std::string _url;
    bool _sendWarning = true;
};

}  // namespace

void EventValidator::Init(const std::string& sdkEndpointUri) {
    // A category that is already there keeps its level.
    if (!LoggerManager::Categories().Contains(LogCategory))
        LoggerManager::AddCategory(LogCategory, LogLevel::Debug);
    // The handler is given the shared pointer because nothing else here holds the Validation.
    OstrelAnalyticsService::Service().AddEventObserver(
        BindAndHold<&Validation::Validate>(std::make_shared<Validation>(sdkEndpointUri)));
}

}  // namespace Talvera
