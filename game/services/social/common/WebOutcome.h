#pragma once

#include <optional>

#include "backend/services/request/BaseRequest.h"
#include "game/services/social/common/ReportWindow.h"

namespace Havrel {

namespace WebServices = OvrinNet::WebServices;

/// What has come of a web command whose reasons nobody tells apart.
enum class WebOutcome {
    Done,
    /// The server has said no, so what the client knows is likely out of date.
    Refused,
    Failed
};

WebOutcome OutcomeOf(const WebServices::BaseRequest& request);
ReportOutcome ReportOutcomeOf(const WebServices::BaseRequest& request);

/// The reason in the answer, which is `None` after a success; nothing when no answer has come.
template <class Request>
auto CodeOf(const Request& request) {
    using Code = decltype(request.Payload->data->failureReasonCode);
    if (request.HasPayloadData()) {
        const Code code = request.Payload->data->failureReasonCode;
        if (code != Code::None || request.Continue()) return std::optional(code);
    }
    // Some commands answer a success with no data at all.
    return request.Continue() ? std::optional(Code::None) : std::nullopt;
}

}  // namespace Havrel
