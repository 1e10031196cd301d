#pragma once

#include "backend/core/connectivity/Connectivity.h"
#include "core/life/Ref.h"
#include "support/collections/OrderedDictionary.h"

namespace OvrinNet {

/// The links that report their state.
enum class ConnectivityTags { GameServer, Chat, Presence, Tirro2, WebSocket, Vidavi };

/// Makes the state of a backend from those of its links: it is up when all that it requires are.
class ConnectivityController final : public Trackable {
public:
    explicit ConnectivityController(Ref<Connectivity> connectivity)
        : _connectivity(std::move(connectivity)) {}

    void Trigger(ConnectivityTags source, ConnectivityState state);
    void SetRequired(ConnectivityTags source, bool isRequired) { _sources[source].IsRequired = isRequired; }

    OrderedDictionary<ConnectivityTags, ConnectivityState> GetStates(Backend group) const;

private:
    struct ConnectivityInfo {
        Backend Group;
        bool IsRequired;
        ConnectivityState State = ConnectivityState::Disconnected;
    };

    const Ref<Connectivity> _connectivity;
    OrderedDictionary<ConnectivityTags, ConnectivityInfo> _sources{
        {ConnectivityTags::GameServer, {Backend::Tirro1, true}},
        {ConnectivityTags::Chat, {Backend::Tirro1, false}},
        {ConnectivityTags::Presence, {Backend::Tirro1, false}},
        {ConnectivityTags::Tirro2, {Backend::Tirro2, true}},
        {ConnectivityTags::WebSocket, {Backend::Tirro2, false}},
        {ConnectivityTags::Vidavi, {Backend::Vidavi, false}},
    };
};

}  // namespace OvrinNet
