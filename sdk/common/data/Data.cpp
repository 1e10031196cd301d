/*
 * Reads, writes, deletes, converts and merges values in loosely typed trees. `Find`, `Set` and
 * `Del` first insist on a map as the root, then follow the subscripts of a `DataPath` one by one;
 * reading gives up at the first gap, while `Set` builds what is lacking. `Convert` turns a value
 * into a wanted type, and the typed getters of the header rest on it. Nothing is kept between
 * calls: what changes is the tree that the caller hands in.
 */
#include "sdk/common/data/Data.h"

#include <cmath>
#include <fmt/format.h>

#include "sdk/common/data/JSON.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Talvera::Data {
namespace {

using Subscript = DataPath::Subscript;
using Subscripts = std::span<const Subscript>;

void RequireMap(const LooseValue& root, const DataPath& path, std::string_view access) {
    if (!root.Is<LooseMap>())
        throw DataError(fmt::format("Non-Dictionary {} access: {}", access, TypeNameOf(root)), path.Text());
}

// `Value` may be const or not, so reading and changing share one lookup. A key fits only a map and
// an index only a list; a mismatch gives null, just as a missing entry does. Only the upper bound
// is checked, because `DataPath` lets no negative index through.
template <class Value>
Value* Child(Value& container, const Subscript& subscript) {
    if (const std::string* key = std::get_if<std::string>(&subscript)) {
        auto* map = container.template If<LooseMap>();
        return map ? map->Find(*key) : nullptr;
    }
    auto* list = container.template If<LooseList>();
    const int index = std::get<int>(subscript);
    return list && index < std::ssize(*list) ? &(*list)[index] : nullptr;
}

template <class Value>
Value* Descend(Value* from, Subscripts subscripts) {
    for (const Subscript& subscript : subscripts)
        from = from ? Child(*from, subscript) : nullptr;
    return from;
}

template <class Container>
Container& MakeInto(LooseValue& value) {
    if (!value.Is<Container>()) value = Container();
    return *value.If<Container>();
}

LooseValue& MakeChild(LooseValue& container, const Subscript& subscript) {
    if (const std::string* key = std::get_if<std::string>(&subscript))
        return MakeInto<LooseMap>(container).GetOrAdd(*key);
    const auto index = static_cast<std::size_t>(std::get<int>(subscript));
    LooseList& list = MakeInto<LooseList>(container);
    // The list never shrinks here: index 3 in a list of 2 makes it 4 long, while index 0 leaves it
    // at 2.
    list.resize(std::max(list.size(), index + 1));
    return list[index];
}

template <class Integer>
std::optional<Integer> ToInteger(const LooseValue& value) {
    if (const std::string* text = value.If<std::string>()) return TryParse<Integer>(*text);
    if (value.ToInteger()) return value.ToInteger<Integer>();
    const std::optional<double> number = Convert<double>(value);
    if (!number) return std::nullopt;
    const double rounded = std::nearbyint(*number);
    // `-least` is one more than the greatest integer, and a power of two that a double holds
    // exactly, which the greatest `std::int64_t` is not. For `int` the result thus has to be below
    // 2147483648. NaN fails the comparisons and gives none.
    constexpr double least = std::numeric_limits<Integer>::min();
    return rounded >= least && rounded < -least ? std::optional(static_cast<Integer>(rounded)) : std::nullopt;
}

// Text has to be one of the two words, in upper or lower case: "True" passes, but "1" gives none,
// though the number 1 is true.
std::optional<bool> ToBoolean(const LooseValue& value) {
    if (const std::string* text = value.If<std::string>()) {
        if (EqualsIgnoreCase(Trim(*text), "true")) return true;
        return EqualsIgnoreCase(Trim(*text), "false") ? std::optional(false) : std::nullopt;
    }
    return value.ToNumber() ? std::optional(*value.ToNumber() != 0) : std::nullopt;
}

std::optional<std::string> ToString(const LooseValue& value) {
    return std::visit(
        []<class T>(const T& content) -> std::optional<std::string> {
            if constexpr (std::is_arithmetic_v<T>) return ToText(content);
            return std::nullopt;
        },
        value.Content());
}

}  // namespace

const LooseValue* Find(const LooseValue& root, const DataPath& path) {
    RequireMap(root, path, "Get");
    return Descend(&root, path.Subscripts());
}

void Set(LooseValue& root, const DataPath& path, LooseValue value) {
    RequireMap(root, path, "Set");
    LooseValue* place = &root;
    // The first subscript is a key, so the root stays the map it is. Each step changes only what
    // lies at or below `place`, which keeps the pointer good.
    for (const Subscript& subscript : path.Subscripts())
        place = &MakeChild(*place, subscript);
    *place = std::move(value);
}

void Del(LooseValue& root, const DataPath& path) {
    RequireMap(root, path, "Del");
    const Subscripts all = path.Subscripts();
    LooseValue* container = Descend(&root, all.first(all.size() - 1));
    // Past this check the container is known to fit the last subscript, so neither `std::get` nor
    // the `If` below can fail.
    if (!container || !Child(*container, all.back())) return;
    if (LooseList* list = container->If<LooseList>()) return list->resize(std::get<int>(all.back()));
    container->If<LooseMap>()->Remove(std::get<std::string>(all.back()));
}

template <class T>
std::optional<T> Convert(const LooseValue& value) {
    if (const T* same = value.If<T>()) return *same;
    // `bool` has to come before the integers, as it satisfies `std::integral` too.
    if constexpr (std::same_as<T, bool>) {
        return ToBoolean(value);
    } else if constexpr (std::integral<T>) {
        return ToInteger<T>(value);
    } else if constexpr (std::same_as<T, double>) {
        if (const bool* flag = value.If<bool>()) return *flag;
        return value.Is<std::string>() ? TryParse<double>(*value.If<std::string>()) : value.ToNumber();
    } else if constexpr (std::same_as<T, std::string>) {
        return ToString(value);
    } else {
        return std::nullopt;
    }
}

// The body of `Convert` is known only here, so a type that isn't in this list compiles elsewhere
// but doesn't link.
template std::optional<bool> Convert(const LooseValue&);
template std::optional<int> Convert(const LooseValue&);
template std::optional<std::int64_t> Convert(const LooseValue&);
template std::optional<double> Convert(const LooseValue&);
template std::optional<std::string> Convert(const LooseValue&);
template std::optional<LooseList> Convert(const LooseValue&);
template std::optional<LooseMap> Convert(const LooseValue&);

std::string_view TypeNameOf(const LooseValue& value) {
    static constexpr std::string_view Names[] = {"null",   "Boolean", "SByte",  "Int16",
                                                 "Int32",  "Int64",   "Single", "Double",
                                                 "String", "Byte[]",  "List",   "Dictionary"};
    // This checks only the number of names. Their order has to follow that of the variant's
    // alternatives, since `index()` picks the name.
    static_assert(std::size(Names) == std::variant_size_v<LooseValue::Variant>);
    return Names[value.Content().index()];
}

// The path must lead to something, as the result of `Find` is used unchecked. `GetProperty` calls
// this only after it has found a value.
void ThrowMismatch(const LooseValue& root, const DataPath& path, const LooseValue& expected) {
    throw DataError(fmt::format("Property type mismatch. Expected={0} Found={1} Data={2}",
                                TypeNameOf(expected), TypeNameOf(*Find(root, path)), JSON::Stringify(root)),
                    path.Text());
}

void ThrowMissing(const LooseValue& root, const DataPath& path) {
    throw DataError(fmt::format("Missing property: j={0}", JSON::Stringify(root)), path.Text());
}

LooseMap MergeData(const LooseMap& value, LooseMap into) {
    for (const auto& [key, added] : value) {
        if (into.TryAdd(key, added)) continue;
        LooseValue& present = into[key];
        // Merging {a: 2, b: 5} into {a: [1], b: 1} gives {a: [1, 2], b: 1}: a single value joins a
        // list as one element, and a plain value already present stays.
        if (LooseList* list = present.If<LooseList>()) {
            const LooseList more = added.Is<LooseList>() ? *added.If<LooseList>() : LooseList(1, added);
            list->insert(list->end(), more.begin(), more.end());
        } else if (LooseMap* map = present.If<LooseMap>()) {
            present = added.Is<LooseMap>() ? MergeData(*added.If<LooseMap>(), std::move(*map)) : added;
        }
    }
    return into;
}

bool ValuesEqual(const LooseValue& left, const LooseValue& right) {
    // Integers are compared as such first, because a double can't tell large ones apart:
    // 9007199254740993 would equal 9007199254740992.
    if (left.ToInteger() && right.ToInteger()) return left.ToInteger() == right.ToInteger();
    return left.ToNumber() ? left.ToNumber() == right.ToNumber() : left == right;
}

}  // namespace Talvera::Data
