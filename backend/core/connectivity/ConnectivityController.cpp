#include "backend/core/connectivity/ConnectivityController.h"

#include <algorithm>
#include <vector>

namespace OvrinNet {

void ConnectivityController::Trigger(ConnectivityTags source, ConnectivityState state) {
    if (std::exchange(_sources[source].State, state) == state) return;
    const Backend group = _sources[source].Group;

    std::vector<ConnectivityState> required;
    for (const auto& [tag, info] : _sources)
        if (info.Group == group && info.IsRequired) required.push_back(info.State);
    if (required.empty()) required.push_back(state);

    const auto [lowest, highest] = std::ranges::minmax(required);
    _connectivity->Set(group, lowest >= ConnectivityState::Connected ? highest : lowest);
}

OrderedDictionary<ConnectivityTags, ConnectivityState> ConnectivityController::GetStates(
    Backend group) const {
    OrderedDictionary<ConnectivityTags, ConnectivityState> states;
    for (const auto& [tag, info] : _sources)
        if (info.Group == group) states.Add(tag, info.State);
    return states;
}

}  // namespace OvrinNet
