#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client-kit/localization/Localization.h"

namespace Brannoc {

/// Tables by their ids, of which the earliest wins a key. A copy shares the tables.
class LocalizationCollection {
public:
    /// Gives its id. No id is used twice.
    int Add(Localization::Table localization);
    bool Remove(int id) { return _data.Remove(id); }
    void Clear() { _data.clear(); }

    const Localization& operator[](int id) const { return *_data[id]; }
    /// Each once.
    std::vector<std::string> Keys() const;
    /// None when no table has the key.
    const std::string* Find(std::string_view key) const;

private:
    OrderedDictionary<int, Localization::Table> _data;
    int _lastId = 0;
};

}  // namespace Brannoc
