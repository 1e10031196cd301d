#pragma once

#include <map>
#include <string>
#include <variant>

#include "core/Namespaces.h"

namespace Ostrel {

/// The stored settings, one to a line: the key, its type and the value, apart by tabs.
class SettingsFile {
public:
    using Value = std::variant<int, float, std::string>;

    /// Reads the file if there is one. With an empty path the settings are never written.
    explicit SettingsFile(std::string path);

    template <class T>
    T Get(const std::string& key, const T& defaultValue) const {
        const auto found = _values.find(key);
        const T* const value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : defaultValue;
    }
    bool Has(const std::string& key) const { return _values.contains(key); }

    void Set(const std::string& key, Value value);
    void Delete(const std::string& key);
    void Clear();

    void Save();

private:
    bool ReadLine(std::string_view line);

    const std::string _path;
    std::map<std::string, Value> _values;
    bool _hasChanged = false;
};

}  // namespace Ostrel
