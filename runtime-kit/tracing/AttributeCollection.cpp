/*
 * Keeps attributes in a vector in the order in which their keys were first added, behind one
 * mutex. The public methods take the lock and work on the vector or through Find; what they return
 * is a copy.
 */
#include "runtime-kit/tracing/AttributeCollection.h"

#include <algorithm>

namespace Brannoc {

std::size_t AttributeCollection::Count() const {
    const std::lock_guard lock(_lock);
    return _attributes.size();
}

std::optional<AttributeValue> AttributeCollection::TryGet(const AttributeKey& key) const {
    const std::lock_guard lock(_lock);
    // The cast only reaches the non-const Find; nothing is written here.
    const AttributeValue* value = const_cast<AttributeCollection*>(this)->Find(key);
    return value ? std::optional(*value) : std::nullopt;
}

void AttributeCollection::Set(const AttributeKey& key, AttributeValue value) {
    const std::lock_guard lock(_lock);
    // A present key keeps its place: after setting a, b and a again, Snapshot gives b, a.
    if (AttributeValue* present = Find(key)) {
        *present = std::move(value);
    } else {
        _attributes.emplace_back(key, std::move(value));
    }
}

bool AttributeCollection::TryAdd(const AttributeKey& key, AttributeValue value) {
    const std::lock_guard lock(_lock);
    if (Find(key)) return false;
    _attributes.emplace_back(key, std::move(value));
    return true;
}

bool AttributeCollection::TryUpdate(const AttributeKey& key, AttributeValue value,
                                    const AttributeValue& expected) {
    const std::lock_guard lock(_lock);
    AttributeValue* present = Find(key);
    // The type counts too: an int 1 doesn't match a 64-bit 1. Comparison and write share one lock,
    // so no other change comes between.
    if (!present || *present != expected) return false;
    *present = std::move(value);
    return true;
}

std::vector<Attribute> AttributeCollection::Snapshot() const {
    const std::lock_guard lock(_lock);
    return {_attributes.rbegin(), _attributes.rend()};
}

// Call it with the lock held, and don't use the pointer after an add, which may move the entries.
AttributeValue* AttributeCollection::Find(const AttributeKey& key) {
    const auto found = std::ranges::find(_attributes, key, &Attribute::first);
    return found == _attributes.end() ? nullptr : &found->second;
}

}  // namespace Brannoc
