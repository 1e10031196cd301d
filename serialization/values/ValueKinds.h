#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"

// The kinds of types that a record's members may have, beside numbers, texts and enumerations.

namespace Ovrin {

class Record;

namespace Detail {

template <class T, template <class...> class Template>
inline constexpr bool IsMadeOf = false;
template <template <class...> class Template, class... Args>
inline constexpr bool IsMadeOf<Template<Args...>, Template> = true;

template <class T>
struct TargetOf {};
template <class T>
struct TargetOf<std::shared_ptr<T>> {
    using Type = std::remove_const_t<T>;
};

}  // namespace Detail

template <class T>
concept ListValue = Detail::IsMadeOf<T, std::vector> && !std::same_as<T, std::vector<std::byte>>;
template <class T>
concept SetValue = Detail::IsMadeOf<T, OrderedSet>;
template <class T>
concept MapValue = Detail::IsMadeOf<T, OrderedDictionary>;
template <class T>
concept ContainerValue = ListValue<T> || SetValue<T> || MapValue<T>;

template <class T>
concept OptionalValue = Detail::IsMadeOf<T, std::optional>;

/// A record that its holder holds in place.
template <class T>
concept RecordValue = std::derived_from<T, Record>;

/// A record class of its own. Unions are abstract or plain interfaces.
template <class T>
concept ConcreteRecord = RecordValue<T> && !std::is_abstract_v<T>;

/// A list, set or map inside another one.
template <class T>
concept SharedContainer = ContainerValue<typename Detail::TargetOf<T>::Type>;
/// A record of one class, or of any class that is derived from it or implements it.
template <class T>
concept SharedRecord = Detail::IsMadeOf<T, std::shared_ptr> && !SharedContainer<T>;

}  // namespace Ovrin
