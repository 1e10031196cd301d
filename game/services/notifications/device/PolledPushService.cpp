/*
 * Stands in for pushes by polling a web address. Start reports a token at once and sets off Poll,
 * which runs for as long as the program does and hands each good answer to Deliver, which raises
 * MessageReceived for each message in it.
 */
#include "game/services/notifications/device/PolledPushService.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "core/tasks/AsyncOperationAwaiter.h"
#include "data/logging/HvLogger.h"
#include "engine/web/WebRequest.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {

PolledPushService::PolledPushService(Ref<OvrinNet::Configuration> configuration)
    : _url(configuration->GetString("PushServiceUrl", "")) {}

Task<std::optional<std::string>> PolledPushService::CheckAndFixDependencies() {
    return FromResult(std::optional<std::string>());
}

void PolledPushService::Start() {
    // A second loop would deliver each message twice.
    if (std::exchange(_hasStarted, true)) return;
    // Raised inside Start, so a listener has to be bound before Start is called.
    TokenReceived();
    if (!_url.empty()) Forget(Poll());
}

Task<> PolledPushService::Poll() {
    constexpr double PauseSeconds = 5;
    while (true) {
        co_await Delay(PauseSeconds);
        // The topics are read anew each round, so a later Subscribe takes effect without a
        // restart.
        if (Topics.empty()) continue;
        const auto answer = WebRequest::Get(fmt::format("{}?topics={}", _url, fmt::join(Topics, ","))).Send();
        co_await answer;
        try {
            if (answer->ResponseCode() == 200) Deliver(answer->Data());
        } catch (const Exception& failure) {
            HvLogger::LogWarning(fmt::format("Push messages could not be read: {}", failure.what()));
        }
    }
}

void PolledPushService::Deliver(std::string_view json) {
    const LooseValue answer = ParseJson(json);
    const auto* const messages = answer.If<LooseList>();
    if (!messages) return;
    for (const LooseValue& sent : *messages) {
        const auto* const fields = sent.If<LooseMap>();
        // An entry that isn't an object is skipped, and the rest are still delivered.
        if (!fields) continue;
        std::map<std::string, std::string> data;
        for (const auto& [key, value] : *fields) {
            // Values that aren't text are left out, but their message still goes out.
            if (const auto* const text = value.If<std::string>()) data[key] = *text;
        }
        MessageReceived({std::move(data)});
    }
}

}  // namespace Havrel
