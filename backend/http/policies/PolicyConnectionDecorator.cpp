/*
 * Sends a request through the policy that the registry finds for its route and command, or
 * straight on when there is none or an empty one. The policy gets `SendOn` as its continuation, so
 * the rest of the chain runs only when the policy calls it.
 */
#include "backend/http/policies/PolicyConnectionDecorator.h"

#include <fmt/format.h>

#include "backend/http/policies/PolicyRegistry.h"

namespace OvrinNet {

Task<ResponseInstruction> PolicyConnectionDecorator::SendAsync(RequestInstruction instruction,
                                                               CancellationToken token) {
    const HttpRequest& request = instruction.Request;
    if (!request.Route)
        throw InvalidOperationException(
            fmt::format("The request \"{}\" do not have a Route.", request.Command));
    const Policy* policy = _registry->Find(*request.Route, request.Command);
    if (!policy || !*policy) return SendOn(std::move(instruction), std::move(token));
    return (*policy)(std::move(instruction), std::move(token),
                     [self = Ref(this)](RequestInstruction passed, CancellationToken passedToken) {
                         // A policy may wait between two sends, and this object may be gone by
                         // then.
                         if (!self) return FromCanceled<ResponseInstruction>();
                         return self->SendOn(std::move(passed), std::move(passedToken));
                     });
}

}  // namespace OvrinNet
