/*
 * Validates a request's body before it goes down the chain, and turns whatever that throws into
 * one `InvalidRequestException` with the cause inside.
 */
#include "backend/http/validation/ValidationHandler.h"

#include "backend/core/errors/RequestErrorReason.h"
#include "backend/http/validation/ValidatorLibrary.h"

namespace OvrinNet {

Task<ResponseInstruction> ValidationHandler::SendAsync(RequestInstruction instruction,
                                                       CancellationToken token) {
    try {
        ThrowIfNull(instruction.Request.BodyType, "object");
        _validators->Validate(*instruction.Request.BodyType, instruction.Request.Body);
    } catch (const std::exception&) {
        throw InvalidRequestException(
            "The request's content is invalid, check the nested exception for details.",
            std::current_exception());
    }
    // Stands outside the `try`, so that a failure of sending isn't reported as invalid content.
    co_return co_await SendOn(std::move(instruction), std::move(token));
}

}  // namespace OvrinNet
