#pragma once

#include <exception>
#include <typeinfo>

#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

/// A component that is given its services when it is shown or cloned, and never looks for them itself:
///
///     void Inject(IServiceProvider& services) override { Fill(services, _database, _tooltips); }
///
/// An override in a derived class calls that of its base, too.
class IInjectableComponent {
public:
    virtual ~IInjectableComponent() = default;

    virtual void PreInjection() {}
    virtual void Inject(IServiceProvider& services) = 0;
    virtual void PostInjection() {}

protected:
    /// Sets each to the provider's service of its type. Where that fails, it is logged and left empty.
    template <class... Services>
    static void Fill(IServiceProvider& provider, Ref<Services>&... fields) {
        (FillOne(provider, fields), ...);
    }

private:
    template <class Service>
    static void FillOne(IServiceProvider& provider, Ref<Service>& field) {
        try {
            field = ServiceAs<Service>(provider.GetService(typeid(Service)));
        } catch (const std::exception& failure) {
            field = nullptr;
            ReportMissing(typeid(Service), failure);
        }
    }

    static void ReportMissing(const std::type_info& service, const std::exception& failure);
};

}  // namespace Havrel
