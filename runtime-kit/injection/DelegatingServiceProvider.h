#pragma once

#include "runtime-kit/injection/IServiceProvider.h"

namespace Brannoc {

/// Passes what it is asked on to its parent, and may add one service of its own.
class DelegatingServiceProvider : public Trackable, public IServiceProvider {
public:
    explicit DelegatingServiceProvider(Ref<IServiceProvider> parent) : _parent(std::move(parent)) {}

    /// The service is found by the type T only.
    template <class T>
    DelegatingServiceProvider(Ref<IServiceProvider> parent, const Ref<T>& service)
        : _parent(std::move(parent)), _type(&typeid(T)), _service(service.template As<Trackable>()) {}

    const Ref<IServiceProvider>& ParentProvider() const noexcept { return _parent; }

    Ref<Trackable> GetService(const std::type_info& type) override {
        if (_type && *_type == type) return _service;
        return _parent ? _parent->GetService(type) : nullptr;
    }

private:
    Ref<IServiceProvider> _parent;
    const std::type_info* _type = nullptr;
    Ref<Trackable> _service;
};

}  // namespace Brannoc
