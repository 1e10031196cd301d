/*
 * Describes the request for scheduled events and its response as packets. The field tables tie
 * short keys to members, so a member may be renamed freely, while a changed key breaks the
 * exchange with the server. The request carries the time range, and the response brings a list
 * whose elements describe themselves through Fields.
 */
#pragma once

#include <vector>

#include "backend/sfc/messages/SfcRequest.h"
#include "data/live-events/ScheduledEvent.h"

namespace Havrel {

/// A scheduled event as a packet carries it.
struct ScheduledEventMessage : ScheduledEvent {
    OvrinNet::FieldTable Fields() {
        constexpr auto optional = OvrinNet::Field::Optional;
        return {{"s", Start},
                {"e", End},
                {"i", TrackingId},
                {"n", Name},
                {"t", Type},
                {"d", Data},
                {"r", Revision, optional},
                {"p", TemporalName, optional},
                {"as", AdjustedStart, optional},
                {"ae", AdjustedEnd, optional},
                {"aq", Acquired, optional},
                {"su", SpinUp, optional},
                {"dc", Decay, optional}};
    }
};

struct FimbrelEventFilterResponse : OvrinNet::SfcResponse {
    // Here "e" is the list of events; in an event and in the request it is the end time.
    OvrinNet::FieldTable Parameters() override { return {{"e", Events}}; }

    std::vector<ScheduledEventMessage> Events;
};

/// Asks for the live events between two times, in milliseconds.
struct FimbrelEventFilterRequest : OvrinNet::SfcRequest<FimbrelEventFilterResponse> {
    FimbrelEventFilterRequest() : SfcRequest({"x.ef"}) {}
    OvrinNet::FieldTable Parameters() override { return {{"b", DateStart}, {"e", DateEnd}}; }

    std::int64_t DateStart = 0;
    std::int64_t DateEnd = 0;
};

}  // namespace Havrel
