/*
 * Two requests about a counter that is chosen by number: one sends an amount, the other sends the
 * id alone and receives an amount.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// Counters that all players add to.

namespace OvrinNet {

// Adds no fields to the base response, so a new total has to be asked for with
// `SharedCounterApproximateValueRequest`.
struct SharedCounterIncrementResponse : SfcResponse {};

struct SharedCounterIncrementRequest : SfcRequest<SharedCounterIncrementResponse> {
    SharedCounterIncrementRequest() : SfcRequest({"c.ur"}) {}
    FieldTable Parameters() override { return {{"ci", CounterId}, {"a", Amount}}; }

    std::int64_t CounterId = 0;
    std::int64_t Amount = 0;
};

struct SharedCounterApproximateValueResponse : SfcResponse {
    FieldTable Parameters() override { return {{"a", Amount}}; }

    std::int64_t Amount = 0;
};

struct SharedCounterApproximateValueRequest : SfcRequest<SharedCounterApproximateValueResponse> {
    SharedCounterApproximateValueRequest() : SfcRequest({"c.ug"}) {}
    FieldTable Parameters() override { return {{"ci", CounterId}}; }

    std::int64_t CounterId = 0;
};

}  // namespace OvrinNet
