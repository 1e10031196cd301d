#pragma once

#include <string_view>

namespace Schema {

/// A type that every schema knows.
struct BuiltInType {
    std::string_view Name;
    std::string_view Cpp;
    /// Its header; one of the standard library if there's no folder in it.
    std::string_view Header = {};
    bool IsNumber = false;
    bool IsInteger = false;
    long Least = 0;
    long Most = 0;
    std::size_t Arguments = 0;
    bool CanBeKey = false;
};

const BuiltInType* FindBuiltIn(std::string_view name);

}  // namespace Schema
