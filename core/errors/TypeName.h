#pragma once

#include <string>
#include <typeindex>

namespace Ovrin {

/// The full name of a type as messages and diagnostics show it, its parts joined by dots.
std::string TypeName(std::type_index type);

template <class T>
std::string TypeName() {
    return TypeName(typeid(T));
}

/// The name alone, without what encloses the type.
std::string ShortTypeName(const std::type_info& type);

}  // namespace Ovrin
