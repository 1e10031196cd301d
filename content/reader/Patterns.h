#pragma once

#include <string>

#include "serialization/loose/LooseValue.h"

namespace Havrel {

/// Named pieces of JSON that stand in for what many records have in common.
///
/// An object with `"$like": "hero"` is that pattern with the object's own entries laid over it. Its other
/// keys that begin with a dollar sign, but for "$t", are arguments: `"$id": "korvash"` fills each `{id}` in
/// the pattern's keys and texts, and a text that is nothing but `{id}` takes a value of any kind. A pattern's
/// own arguments are the defaults.
class Patterns {
public:
    /// Refuses a name that is taken.
    void Add(std::string name, LooseValue pattern) { _patterns.Add(std::move(name), std::move(pattern)); }

    /// The value without any use of a pattern, and without the comments, which are keys that begin with "//".
    /// Refuses an argument that no pattern asks for, and to go without one that is asked for.
    LooseValue Expand(const LooseValue& value) const;

private:
    LooseValue Expand(const LooseValue& value, int depth) const;
    LooseValue ExpandMap(const LooseMap& map, int depth) const;
    LooseValue Apply(const std::string& name, const LooseMap& use, int depth) const;
    /// Whether the pattern, or one that it is like, has a place for the argument.
    bool Takes(const std::string& name, std::string_view argument, int depth = 0) const;

    LooseMap _patterns;
};

}  // namespace Havrel
