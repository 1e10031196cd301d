#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

struct TypeDescriptor;

/// The types that documents can name. Each module that has such types adds them at start-up, before anything
/// is read; from then on the registry doesn't change, and every thread may ask it.
class SerializerRegistry {
public:
    /// Adding the same types again changes nothing.
    static void Add(std::span<const TypeDescriptor* const> types);

    /// In the order in which they were added.
    static std::span<const TypeDescriptor* const> Types();

    /// Each throws when there is no such type.
    static const TypeDescriptor& Get(std::uint16_t prefixId, std::uint16_t id);
    static const TypeDescriptor& Get(std::string_view tag);
};

}  // namespace Ovrin
