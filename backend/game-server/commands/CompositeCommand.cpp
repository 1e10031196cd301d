/*
 * Packs several requests into one and splits the common answer into typed responses. Add numbers
 * and keeps the requests, Parameters writes them out, and ReadResponse matches the payloads to the
 * kept requests by command name.
 */
#include "backend/game-server/commands/CompositeCommand.h"

#include <algorithm>

#include "backend/core/services/Provider.h"
#include "backend/sfc/messages/SequenceCounter.h"

namespace OvrinNet {

void CompositeCommand::Add(SfcRequestPtr request) {
    request->SequenceId = Provider::Resolve<SequenceCounter>()->GetNextId();
    request->Command = request->Id();
    _commands.push_back(std::move(request));
}

FieldTable CompositeCommand::Parameters() {
    // Cleared first, so that writing the command again doesn't double the list. It is a member
    // because the returned table refers to it after this function has ended.
    _written.clear();
    for (const SfcRequestPtr& pointer : _commands) {
        SfcRequest<>& command = *pointer;
        // Through the reference, typeid gives the concrete type of the request and not
        // SfcRequest<>.
        _written.emplace_back(WriteFields(command.Fields(), Dialect::Wire, typeid(command)));
    }
    return {{"c", _written, Field::Secret}};  // by now nothing tells which of them are
}

SfcResponsePtr CompositeCommand::ReadResponse(LooseMap& parameters) const {
    const auto response = std::make_shared<CompositeCommandResponse>();
    response->Read(parameters);
    // One payload that can't be read throws out of this loop, and the whole answer is lost with
    // it.
    for (const LooseValue& payload : response->Payloads)
        response->CommandsResponses.push_back(ReadPart(payload));
    return response;
}

SfcResponsePtr CompositeCommand::ReadPart(LooseValue payload) const {
    if (!payload.Is<LooseMap>()) throw TypeMismatchException("Can't cast to GameServeMap");
    const auto* name = payload["co"].If<std::string>();
    if (!name) throw KeyNotFoundException("Can't find the parameter \"co\" within the response");
    // Matching is by name and not by position, so the server may answer in another order. Of
    // several requests with the same command, the first is found.
    const auto request = std::ranges::find(_commands, *name, &SfcRequest<>::Id);
    if (request == _commands.end()) throw KeyNotFoundException("Can't find the request " + *name);
    return (*request)->ReadResponse(*payload.If<LooseMap>());
}

}  // namespace OvrinNet
