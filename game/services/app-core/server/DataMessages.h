/*
 * Defines the request, the response and the event that carry the game's records. Each lists its
 * members in a table that pairs a name on the wire with a member, and a new member has to be
 * entered there to travel.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "backend/sfc/messages/SfcRequest.h"

// The envelopes in which the game's records travel as JSON, cut into texts that fit a packet.

namespace Havrel {

// Both fields are optional, so an answer without data or without an error is still well-formed.
struct DataEnvelope : OvrinNet::SfcResponse {
    OvrinNet::FieldTable Parameters() override {
        return {{"data", Data, OvrinNet::Field::Optional}, {"err", HvError, OvrinNet::Field::Optional}};
    }

    std::vector<std::string> Data;
    std::optional<LooseMap> HvError;
};

struct DataRequest : OvrinNet::SfcRequest<DataEnvelope> {
    explicit DataRequest(std::string command) : SfcRequest({std::move(command)}) {}
    OvrinNet::FieldTable Parameters() override {
        return {{"data", Data}, {"lu", LoopUuid, OvrinNet::Field::Optional}};
    }

    std::vector<std::string> Data;
    std::optional<std::string> LoopUuid;
};

// `Name` travels as "id" and differs from event to event, whereas `Id` is the same for all of this
// type.
struct DataEvent {
    static constexpr std::string_view Id = "hv.event";
    OvrinNet::FieldTable Fields() {
        using OvrinNet::Field;
        return {{"id", Name, Field::Optional},
                {"data", Data, Field::Optional},
                {"err", HvError, Field::Optional}};
    }

    std::string Name;
    std::vector<std::string> Data;
    std::optional<LooseMap> HvError;
};

}  // namespace Havrel
