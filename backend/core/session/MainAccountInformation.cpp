/*
 * Records an identifier for each backend and derives the main account from what is left.
 */
#include "backend/core/session/MainAccountInformation.h"

namespace OvrinNet {

void MainAccountInformation::Update(OvrinNet::Backend backend, std::optional<std::string> identifier) {
    if (identifier) {
        _identifiers.Set(backend, std::move(*identifier));
    } else {
        _identifiers.Remove(backend);
    }

    // Chosen anew on each update: with two backends on record, removing the first makes the second
    // the main one.
    std::optional<OvrinNet::Backend> main;
    if (!_identifiers.empty()) main = _identifiers.begin()->first;
    SetProperty(_backend, main, "Backend");
    SetProperty(_identifier, main ? _identifiers.TryGet(*main) : std::nullopt, "Identifier");
}

}  // namespace OvrinNet
