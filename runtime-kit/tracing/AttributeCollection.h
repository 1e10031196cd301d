#pragma once

#include <cstddef>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <typeinfo>
#include <utility>
#include <variant>
#include <vector>

#include "core/Namespaces.h"

namespace Brannoc {

/// Names an attribute. The kind, which is the type that defines the key, keeps equal names apart.
struct AttributeKey {
    AttributeKey(std::string value, const std::type_info* kind = nullptr)
        : Value(std::move(value)), Kind(kind) {}
    AttributeKey(const char* value, const std::type_info* kind = nullptr) : Value(value), Kind(kind) {}

    friend bool operator==(const AttributeKey& left, const AttributeKey& right) noexcept {
        const bool isOneKind = left.Kind && right.Kind ? *left.Kind == *right.Kind : left.Kind == right.Kind;
        return isOneKind && left.Value == right.Value;
    }

    std::string Value;
    const std::type_info* Kind;
};

using AttributeValue = std::variant<std::monostate, bool, int, std::int64_t, double, std::string>;
using Attribute = std::pair<AttributeKey, AttributeValue>;

/// Attributes that several threads may read and change.
class AttributeCollection {
public:
    std::size_t Count() const;
    std::optional<AttributeValue> TryGet(const AttributeKey& key) const;

    void Set(const AttributeKey& key, AttributeValue value);

    /// False when the key is there already.
    bool TryAdd(const AttributeKey& key, AttributeValue value);

    /// False when the value isn't the expected one any more.
    bool TryUpdate(const AttributeKey& key, AttributeValue value, const AttributeValue& expected);

    /// As they are now, the latest first.
    std::vector<Attribute> Snapshot() const;

private:
    AttributeValue* Find(const AttributeKey& key);

    mutable std::mutex _lock;
    std::vector<Attribute> _attributes;
};

}  // namespace Brannoc
