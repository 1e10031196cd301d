/*
 * Two pairs of request and response: one sends a key with a time, the other sends a range of times
 * and receives a list of such pairs. Each request hands its command id to `SfcRequest` and names
 * its response as the template argument.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// Named moments that the server keeps for an account.

namespace OvrinNet {

struct SchedulerEvent {
    FieldTable Fields() { return {{"k", Key}, {"t", Time}}; }

    std::string Key;
    std::int64_t Time = 0;
};

struct SchedulerScheduleEventResponse : SfcResponse {};

struct SchedulerScheduleEventRequest : SfcRequest<SchedulerScheduleEventResponse> {
    SchedulerScheduleEventRequest() : SfcRequest({"c.se", CriticalLevel::Low}) {}
    FieldTable Parameters() override { return {{"k", Key}, {"t", Time}}; }

    std::string Key;
    std::int64_t Time = 0;
};

struct SchedulerGetEventsResponse : SfcResponse {
    // The count travels as a field of its own; nothing here derives it from the size of `Events`.
    FieldTable Parameters() override { return {{"ne", NumEvents}, {"e", Events}}; }

    std::int64_t NumEvents = 0;
    std::vector<SchedulerEvent> Events;
};

struct SchedulerGetEventsRequest : SfcRequest<SchedulerGetEventsResponse> {
    SchedulerGetEventsRequest() : SfcRequest({"c.sg"}) {}
    FieldTable Parameters() override { return {{"ft", FromTime}, {"tt", ToTime}}; }

    std::int64_t FromTime = 0;
    std::int64_t ToTime = 0;
};

}  // namespace OvrinNet
