#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "runtime-kit/tracing/ISpan.h"
#include "runtime-kit/tracing/ITracer.h"
#include "support/collections/OrderedDictionary.h"

// Spans that tell of requests under the keys that monitoring tools know.

namespace OvrinNet {

/// A span that counts things. The counts become attributes when it stops.
class RecordSpan {
public:
    RecordSpan(ITracer& tracer, const std::string& name, const std::vector<Attribute>& attributes = {})
        : Span(tracer.Create(name, attributes)) {}

    void IncrementMetric(std::string_view key, int value);
    void SetMetric(std::string_view key, int value);
    void Stop();

    const std::shared_ptr<ISpan> Span;

private:
    OrderedDictionary<std::string, int> _metrics;
};

class HttpSpan {
public:
    HttpSpan(ITracer& tracer, std::string_view routePath, std::string method,
             const std::vector<Attribute>& attributes = {});

    /// Does nothing without an address.
    void Start(const std::string& url, std::optional<std::int64_t> payloadSize = {});
    void Stop(std::int64_t statusCode, const std::string& contentType,
              std::optional<std::int64_t> payloadSize = {});

private:
    const std::string _method;
    const std::shared_ptr<ISpan> _span;
};

class SfcSpan {
public:
    SfcSpan(ITracer& tracer, std::string command, const std::vector<Attribute>& attributes = {})
        : _command(std::move(command)), _record(tracer, _command, attributes) {}

    /// Does nothing without a command, a host or a size.
    void Start(const std::string& hostname, std::int64_t payloadSize);
    void Stop(bool ok, std::int64_t payloadSize);

private:
    const std::string _command;
    RecordSpan _record;
};

}  // namespace OvrinNet
