#pragma once

#include <optional>
#include <string>

#include "runtime-kit/tracing/AttributeCollection.h"
#include "support/time/MonotonicTime.h"

namespace Brannoc {

enum class SpanState { Undefined = 0, Recording = 1, Completed = 2 };

/// A piece of work that is timed. It stops at the latest when it is dropped.
class ISpan {
public:
    virtual ~ISpan() = default;
    virtual void Start() = 0;
    virtual void Stop() = 0;
    virtual void SetAttribute(const AttributeKey& key, AttributeValue value) = 0;
};

/// What a listener gets to see of a span.
class ISpanReader {
public:
    virtual ~ISpanReader() = default;
    virtual int SpanId() const = 0;
    virtual const std::string& Name() const = 0;
    virtual int MaxAttributes() const = 0;
    virtual SpanState State() const = 0;
    virtual MonotonicTime StartTime() const = 0;
    virtual MonotonicTime EndTime() const = 0;
    virtual const AttributeCollection& Attributes() const = 0;

    /// The attribute's value if it is a T.
    template <class T>
    std::optional<T> TryGetAttribute(const AttributeKey& key) const {
        const auto value = Attributes().TryGet(key);
        const T* typed = value ? std::get_if<T>(&*value) : nullptr;
        return typed ? std::optional<T>(*typed) : std::nullopt;
    }
};

/// Hears of each span once when it starts and once when it stops, on the thread that does it.
class ISpanListener {
public:
    virtual ~ISpanListener() = default;
    virtual void Start(const ISpanReader& span) = 0;
    virtual void Stop(const ISpanReader& span) = 0;
};

}  // namespace Brannoc
