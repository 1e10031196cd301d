/*
 * Keeps the state of one command, from the fields it puts on the wire to the outcome of its
 * sending. Initialize starts a run by clearing the last outcome; a failure, a cancellation or a
 * response ends it, while queueing and rate limiting only change the sending state and tell
 * listeners.
 */
#include "backend/sfc/messages/SfcRequest.h"

namespace OvrinNet {

FieldTable SfcRequest<>::Fields() {
    return FieldTable{{"h", Hash, Field::Optional | Field::Secret},
                      {"re", Retry},
                      {"co", Command, Field::Optional},
                      {"s", SequenceId}} +
           Parameters();
}

void SfcRequest<>::Initialize() {
    // This also clears the running flag, so the flag has to be set afterwards.
    SetResponse(nullptr);
    _isRunning = true;
}

void SfcRequest<>::Fail(std::exception_ptr error) noexcept {
    // A null error ends the run but keeps an error that was recorded earlier.
    if (error) _error = std::move(error);
    _isRunning = false;
}

void SfcRequest<>::SetCancelled() noexcept {
    _isRunning = false;
    _isCancelled = true;
    SendingState = SendingState::Cancelled;
}

void SfcRequest<>::SetNotConnected() {
    SetCancelled();
    Fail(std::make_exception_ptr(
        RequestNotConnectedException(Id(), "Sending any request (except login) requires to be connected")));
}

void SfcRequest<>::SetQueued(int numberPreviousRequestsQueued) {
    SendingState = SendingState::Queued;
    OnQueuedEvent(numberPreviousRequestsQueued);
}

void SfcRequest<>::SetRateLimited(TimeSpan delay) {
    SendingState = SendingState::RateLimited;
    OnRateLimitedEvent(delay);
}

void SfcRequest<>::SetResponse(SfcResponsePtr response) noexcept {
    _response = std::move(response);
    _error = nullptr;
    _isRunning = false;
    _isCancelled = false;
}

SfcResponsePtr SfcRequest<>::ReadResponse(LooseMap& parameters) const {
    const SfcResponsePtr response = NewResponse();
    response->Read(parameters);
    return response;
}

void SfcRequest<>::OnResponseReceived(SfcResponsePtr response) {
    // Response() casts without a check, so an answer of another type must not be stored.
    const bool isOwn = response && IsItsResponse(*response);
    SetResponse(isOwn ? response : nullptr);
    if (!isOwn) {
        Fail(std::make_exception_ptr(
            RequestException(Id(), response ? "Response type does not match." : "Response is null.")));
    } else if (!response->IsValid()) {
        // IsValid has just filled in response->Error, so it can't be read before that call.
        Fail(std::make_exception_ptr(
            RequestInvalidResponseException(Id(), "Response is invalid.", response->Error)));
    }
}

}  // namespace OvrinNet
