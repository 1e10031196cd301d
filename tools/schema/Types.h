#pragma once

#include <string_view>

#include "tools/schema/Declarations.h"

namespace Schema {

/// A type that every schema of a dialect knows.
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
    /// What an Avro schema says for it.
    std::string_view Avro = {};
};

const BuiltInType* FindBuiltIn(std::string_view name, Dialect dialect = Dialect::Data);

}  // namespace Schema
