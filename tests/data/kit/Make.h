#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

/// A record that the function has filled: `Make<GearSlot>([](auto& slot) { slot.RequiredLevel = 3; })`.
template <class T>
std::shared_ptr<T> Make(const auto& fill) {
    auto record = std::make_shared<T>();
    fill(*record);
    return record;
}

}  // namespace Havrel
