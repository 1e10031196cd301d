#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "core/Namespaces.h"

namespace Talvera {

/// Names a place in a data tree: "a[2].b", or the same as `{"a", 2, "b"}`. A backslash takes the meaning from
/// the character after it. One that can't be read is a `DataError`.
class DataPath {
public:
    /// The key of a map, or the index of a list.
    using Subscript = std::variant<std::string, int>;

    /// None for what is no path.
    static std::optional<std::vector<Subscript>> SplitObjPath(std::string_view path);

    /// Without a full stop or a bracket it is one key, just as it stands.
    DataPath(const std::string& path);
    DataPath(const char* path) : DataPath(std::string(path)) {}
    /// Each text may itself be a path.
    DataPath(std::initializer_list<Subscript> keys);

    /// At least one; the first is a key.
    const std::vector<Subscript>& Subscripts() const noexcept { return _subscripts; }
    const std::string& Text() const noexcept { return _text; }

private:
    void Append(const std::string& path);

    std::string _text;
    std::vector<Subscript> _subscripts;
};

}  // namespace Talvera
