#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// The name of a value that formulas read. Each text is kept once, so that comparing, hashing and copying a
/// name cost no more than a pointer.
class FormulaName {
public:
    FormulaName(std::string_view text);
    FormulaName(const std::string& text) : FormulaName(std::string_view(text)) {}
    FormulaName(const char* text) : FormulaName(std::string_view(text)) {}

    const std::string& Text() const noexcept { return *_text; }

    friend bool operator==(FormulaName, FormulaName) noexcept = default;

private:
    const std::string* _text;
};

}  // namespace Havrel

template <>
struct std::hash<Havrel::FormulaName> {
    std::size_t operator()(Havrel::FormulaName name) const noexcept {
        return std::hash<const void*>()(&name.Text());
    }
};
