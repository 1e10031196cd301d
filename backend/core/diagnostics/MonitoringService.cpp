/*
 * Gives the backend its tracers, and decides once, in the constructor, whether their spans are
 * heard. With a monitoring service from the host a TracerProvider over its listeners is made;
 * without one the shared NoOpTracerProvider stands in. GetTracer keeps what it makes by name and
 * version, while CreateTracer makes a new tracer at each call.
 */
#include "backend/core/diagnostics/MonitoringService.h"

#include "backend/core/configuration/Configuration.h"
#include "runtime-kit/tracing/AggregateListener.h"
#include "runtime-kit/tracing/NoOpTracerProvider.h"
#include "runtime-kit/tracing/TracerProvider.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

struct MonitoringConfiguration {
    int MaxAttributes = 36;

    FieldTable Fields() { return {{"MaxAttributes", MaxAttributes}}; }
};

std::unique_ptr<ITracerProvider> ProviderFor(const Ref<IMonitoringConfiguration>& monitoring,
                                             const Configuration& configuration) {
    // Null tells the constructor to fall back to the no-op provider.
    if (!monitoring) return nullptr;
    const auto section = configuration.GetObjectOrDefault<MonitoringConfiguration>("MonitoringConfiguration");
    return std::make_unique<TracerProvider>(std::make_shared<AggregateListener>(monitoring->Listeners()),
                                            monitoring->MaxAttributes(section.MaxAttributes));
}

}  // namespace

// `_listened` owns what `_provider` may refer to, and `_default` is made from `_provider`, so the
// three have to stay declared in that order.
MonitoringService::MonitoringService(Ref<IMonitoringConfiguration> monitoring,
                                     Ref<Configuration> configuration)
    : _listened(ProviderFor(monitoring, *configuration)),
      _provider(_listened ? *_listened : NoOpTracerProvider::Instance()) {}

std::shared_ptr<ITracer> MonitoringService::GetTracer(const std::string& name, const std::string& version) {
    // A new key starts with a null pointer, which the next line fills. If CreateTracer throws, the
    // null stays and the next call tries again.
    auto& tracer = _tracers[{name, version}];
    if (!tracer) tracer = CreateTracer(name, version);
    return tracer;
}

std::shared_ptr<ITracer> MonitoringService::CreateTracer(const std::string& name, const std::string& version,
                                                         std::vector<Attribute> attributes) {
    if (Trim(name).empty()) throw ArgumentException("Can't be null, empty or whitespace.", "name");
    return _provider.CreateTracer(name, version, std::move(attributes));
}

}  // namespace OvrinNet
