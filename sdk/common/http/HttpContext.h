#pragma once

#include <any>
#include <optional>

#include "core/errors/Errors.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera {

/// What the layers and handlers of an exchange note for those after them. It is neither sent nor stored.
class HttpContext {
public:
    void Set(std::string_view key, std::any value) { _notes.Set(key, std::move(value)); }

    /// None where nothing is noted. A value of another type is an `InvalidCastException`.
    template <class T>
    std::optional<T> Get(std::string_view key) const {
        const std::any* note = _notes.Find(key);
        if (!note) return std::nullopt;
        if (const T* value = std::any_cast<T>(note)) return *value;
        throw InvalidCastException("The note is of another type.");
    }

private:
    OrderedDictionary<std::string, std::any> _notes;
};

}  // namespace Talvera
