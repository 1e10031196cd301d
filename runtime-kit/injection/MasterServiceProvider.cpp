#include "runtime-kit/injection/MasterServiceProvider.h"

namespace Brannoc {

Ref<Trackable> MasterServiceProvider::GetService(const std::type_info& type) {
    if (const Ref<Trackable>* service = _services.ByType.Find(type)) return *service;
    return DelegatingServiceProvider::GetService(type);
}

void MasterServiceProvider::Tick(TimeSpan elapsed) {
    for (std::size_t i = 0; i < _services.Tickables.size(); ++i)
        _services.Tickables[i]->Tick(elapsed);
}

void MasterServiceProvider::Dispose() {
    // Taken out first: services that go mustn't find each other here any more.
    const InjectedServices ending = std::exchange(_services, {});
}

}  // namespace Brannoc
