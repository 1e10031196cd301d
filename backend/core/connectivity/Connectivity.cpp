#include "backend/core/connectivity/Connectivity.h"

#include "core/errors/EnumName.h"

namespace OvrinNet {

void Connectivity::Set(Backend group, ConnectivityState state) {
    if (std::exchange(_states.at(static_cast<std::size_t>(group)), state) == state) return;
    RaisePropertyChanged(EnumName(group));
    ConnectivityChanged(group, state);
}

}  // namespace OvrinNet
