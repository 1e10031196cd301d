#include "serialization/loose/LooseValue.h"

namespace Ovrin {

std::optional<std::int64_t> LooseValue::Widened() const noexcept {
    return std::visit(
        []<class T>(const T& content) -> std::optional<std::int64_t> {
            if constexpr (std::integral<T> && !std::same_as<T, bool>) return content;
            return std::nullopt;
        },
        _content);
}

std::optional<double> LooseValue::ToNumber() const noexcept {
    if (const double* number = If<double>()) return *number;
    if (const float* number = If<float>()) return *number;
    if (const auto integer = Widened()) return static_cast<double>(*integer);
    return std::nullopt;
}

const LooseValue* LooseValue::Find(std::string_view key) const {
    const LooseMap* map = If<LooseMap>();
    return map ? map->Find(key) : nullptr;
}

const LooseValue& LooseValue::operator[](std::string_view key) const {
    static const LooseValue null;
    const LooseValue* entry = Find(key);
    return entry ? *entry : null;
}

bool LooseValue::operator==(const LooseValue& other) const { return _content == other._content; }

}  // namespace Ovrin
