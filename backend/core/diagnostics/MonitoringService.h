#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "runtime-kit/tracing/ISpan.h"
#include "runtime-kit/tracing/ITracer.h"

namespace OvrinNet {

class Configuration;

/// A service by which the host has the backend's spans listened to.
class IMonitoringConfiguration {
public:
    virtual ~IMonitoringConfiguration() = default;
    virtual std::vector<std::shared_ptr<ISpanListener>> Listeners() = 0;
    /// How many attributes a span holds, where that isn't to be as `configured`.
    virtual int MaxAttributes(int configured) const { return configured; }
};

/// Gives out tracers, and is the one without a name itself. Without listeners their spans do nothing.
class MonitoringService final : public Trackable, public ITracer {
public:
    MonitoringService(Ref<IMonitoringConfiguration> monitoring, Ref<Configuration> configuration);

    /// The same one for the same name and version.
    std::shared_ptr<ITracer> GetTracer(const std::string& name, const std::string& version = {});
    std::shared_ptr<ITracer> CreateTracer(const std::string& name, const std::string& version = {},
                                          std::vector<Attribute> attributes = {});

    std::shared_ptr<ISpan> Start(const std::string& name,
                                 const std::vector<Attribute>& attributes = {}) override {
        return _default->Start(name, attributes);
    }
    std::shared_ptr<ISpan> Create(const std::string& name,
                                  const std::vector<Attribute>& attributes = {}) override {
        return _default->Create(name, attributes);
    }

private:
    const std::unique_ptr<ITracerProvider> _listened;
    ITracerProvider& _provider;
    const std::shared_ptr<ITracer> _default = _provider.CreateTracer();
    std::map<std::pair<std::string, std::string>, std::shared_ptr<ITracer>> _tracers;
};

}  // namespace OvrinNet
