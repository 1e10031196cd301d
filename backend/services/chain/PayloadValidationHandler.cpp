#include "backend/services/chain/PayloadValidationHandler.h"

#include <fmt/format.h>

#include "backend/http/connections/InvalidResponseException.h"

namespace OvrinNet::WebServices {

Task<ResponseInstruction> PayloadValidationHandler::SendAsync(RequestInstruction instruction,
                                                              CancellationToken token) {
    const MessageType& type = *instruction.Request.ResponseType;
    ResponseInstruction response = co_await SendOn(std::move(instruction), std::move(token));
    if (response.IsSuccess()) Check(response.Response, type);
    co_return response;
}

void PayloadValidationHandler::Check(const HttpResponse& response, const MessageType& type) const {
    const auto& payload = response.Body;
    if (!payload) throw ResponseParsingException("The response payload is null.");
    if (!payload->data && !type.IsNullableData)
        throw ResponseParsingException("Expected data in response, but received null.");
    if (payload->error) {
        throw InvalidResponseException(
            fmt::format("The payload contains the error: \"{}\".", fmt::join(*payload->error, "\", \"")),
            response);
    }
    try {
        if (payload->data) _validators->Validate(type, *payload->data);
    } catch (const std::exception&) {
        throw InvalidResponseException(
            "The response indicates that the request was unsuccessful, check the nested exception for "
            "details.",
            response, std::current_exception());
    }
}

}  // namespace OvrinNet::WebServices
