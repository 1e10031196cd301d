#pragma once

#include <memory>
#include <string>
#include <vector>

#include "runtime-kit/tracing/AttributeCollection.h"

namespace Brannoc {

class ISpan;

/// Makes the spans of one part of the program.
class ITracer {
public:
    virtual ~ITracer() = default;

    /// A span that is running.
    virtual std::shared_ptr<ISpan> Start(const std::string& name,
                                         const std::vector<Attribute>& attributes = {}) = 0;
    /// A span that is yet to be started.
    virtual std::shared_ptr<ISpan> Create(const std::string& name,
                                          const std::vector<Attribute>& attributes = {}) = 0;
};

class ITracerProvider {
public:
    virtual ~ITracerProvider() = default;

    /// The attributes go to every span of the tracer.
    virtual std::shared_ptr<ITracer> CreateTracer(std::string name = {}, std::string version = {},
                                                  std::vector<Attribute> attributes = {}) = 0;
};

}  // namespace Brannoc
