#pragma once

#include "backend/sfc/messages/SfcRequest.h"

namespace OvrinNet {

struct CompositeCommandResponse : SfcResponse {
    FieldTable Parameters() override { return {{"c", Payloads}}; }

    /// Each of the type that its request is answered with, in the server's order.
    std::vector<SfcResponsePtr> CommandsResponses;
    /// The same as they came.
    LooseList Payloads;
};

/// Several requests in one.
class CompositeCommand final : public SfcRequest<CompositeCommandResponse> {
public:
    CompositeCommand() : SfcRequest({"c.c"}) {}

    /// Gives the request its sequence id.
    void Add(SfcRequestPtr request);

    FieldTable Parameters() override;
    SfcResponsePtr ReadResponse(LooseMap& parameters) const override;

private:
    SfcResponsePtr ReadPart(LooseValue payload) const;

    std::vector<SfcRequestPtr> _commands;
    LooseList _written;
};

}  // namespace OvrinNet
