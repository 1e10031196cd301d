/*
 * Builds a provider whose own services can ask for it. An accessor joins the definitions as
 * IServiceProvider, and is pointed at the provider once that exists.
 */
#include "runtime-kit/injection/ServiceProviderFactory.h"

#include "runtime-kit/injection/Injector.h"

namespace Brannoc {

namespace {

// Answers null until Provider is set, so a service's constructor can keep it but gets nothing from
// it yet.
class Accessor final : public Trackable, public IServiceProvider {
public:
    Ref<IServiceProvider> Provider;

    Ref<Trackable> GetService(const std::type_info& type) override {
        return Provider ? Provider->GetService(type) : nullptr;
    }
};

}  // namespace

std::unique_ptr<MasterServiceProvider> ServiceProviderFactory::Make(
    std::span<const ServiceDefinition> services, Ref<IServiceProvider> parent) {
    std::vector<ServiceDefinition> definitions(services.begin(), services.end());
    definitions.push_back(Service<Accessor>().As<IServiceProvider>());

    auto descriptors = Injector::CreateDescriptors(definitions, parent);
    auto provider = std::make_unique<MasterServiceProvider>(parent, Injector::Instantiate(descriptors));
    // This has to come last, as the provider is built from services already made.
    provider->GetService(typeid(IServiceProvider)).As<Accessor>()->Provider = provider.get();
    return provider;
}

}  // namespace Brannoc
