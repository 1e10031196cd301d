#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "support/collections/OrderedDictionary.h"

namespace Ovrin {

class LooseValue;
using LooseList = std::vector<LooseValue>;
using LooseMap = OrderedDictionary<std::string, LooseValue>;

/// A tree of values that no schema describes, as JSON and the game server's packets carry them. Numbers keep
/// their width, maps their order. A new one is null.
///
///     const LooseValue guild = LooseMap{{"name", "Night Owls"}, {"members", LooseList{7, 12}}};
///     if (const std::string* name = guild["name"].If<std::string>()) ...
///     const int level = guild["stats"]["level"].ToInteger<int>().value_or(1);
class LooseValue {
public:
    using Bytes = std::vector<std::byte>;
    using Variant = std::variant<std::monostate, bool, std::uint8_t, std::int16_t, std::int32_t, std::int64_t,
                                 float, double, std::string, Bytes, LooseList, LooseMap>;

    LooseValue() noexcept = default;
    LooseValue(std::nullptr_t) noexcept {}
    // A template, so that no pointer passes for a boolean and no number changes its width unseen.
    template <class Number>
    requires std::is_arithmetic_v<Number> LooseValue(Number number)
    noexcept : _content(number) {}
    LooseValue(const char* text) : _content(std::string(text)) {}
    LooseValue(std::string_view text) : _content(std::string(text)) {}
    LooseValue(std::string text) noexcept : _content(std::move(text)) {}
    LooseValue(Bytes bytes) noexcept : _content(std::move(bytes)) {}
    LooseValue(LooseList list) noexcept : _content(std::move(list)) {}
    LooseValue(LooseMap map) noexcept : _content(std::move(map)) {}

    bool IsNull() const noexcept { return Is<std::monostate>(); }
    template <class T>
    bool Is() const noexcept {
        return std::holds_alternative<T>(_content);
    }

    /// The content if it is of exactly this type, or null.
    template <class T>
    const T* If() const noexcept {
        return std::get_if<T>(&_content);
    }
    template <class T>
    T* If() noexcept {
        return std::get_if<T>(&_content);
    }

    /// An integer of any width, if it fits.
    template <std::integral Integer = std::int64_t>
    std::optional<Integer> ToInteger() const noexcept {
        const std::optional<std::int64_t> wide = Widened();
        if (!wide || !std::in_range<Integer>(*wide)) return std::nullopt;
        return static_cast<Integer>(*wide);
    }
    /// A number of any type.
    std::optional<double> ToNumber() const noexcept;

    /// The entry of a map, or null when this is no map or has no such key.
    const LooseValue* Find(std::string_view key) const;
    /// The same, with a null value for what isn't there, so that look-ups can be chained.
    const LooseValue& operator[](std::string_view key) const;

    /// For `std::visit`.
    const Variant& Content() const noexcept { return _content; }
    Variant& Content() noexcept { return _content; }

    /// Numbers of different types differ; the order of a map doesn't count.
    bool operator==(const LooseValue& other) const;

private:
    std::optional<std::int64_t> Widened() const noexcept;

    Variant _content;
};

}  // namespace Ovrin
