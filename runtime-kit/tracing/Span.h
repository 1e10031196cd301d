#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "runtime-kit/tracing/ISpan.h"

namespace Brannoc {

struct TracerInformation {
    std::string Name;
    std::string Version;
};

struct SpanAttributes {
    /// The tracer's name and version.
    static const AttributeKey InstrumentationLibrary;
};

/// A span that reports to a listener. Once it has its number of attributes, or has stopped, it takes no more.
class Span final : public ISpan, public ISpanReader {
public:
    Span(std::string name, int spanId, int maxAttributes, std::shared_ptr<ISpanListener> listener,
         const TracerInformation& tracer);
    ~Span() override;

    void Start() override;
    void Stop() override;
    void SetAttribute(const AttributeKey& key, AttributeValue value) override;

    int SpanId() const override { return _spanId; }
    const std::string& Name() const override { return _name; }
    int MaxAttributes() const override { return _maxAttributes; }
    SpanState State() const override;
    MonotonicTime StartTime() const override;
    MonotonicTime EndTime() const override;
    const AttributeCollection& Attributes() const override { return _attributes; }

private:
    const std::string _name;
    const int _spanId;
    const int _maxAttributes;
    const std::shared_ptr<ISpanListener> _listener;
    AttributeCollection _attributes;

    mutable std::mutex _lock;
    SpanState _state = SpanState::Undefined;
    MonotonicTime _startTime;
    MonotonicTime _endTime;
};

}  // namespace Brannoc
