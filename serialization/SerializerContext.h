#pragma once

#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Knows what is being written at the moment, from the outermost value to the innermost, so that a value that
/// contains itself is noticed. One context serves one document.
class SerializerContext {
public:
    /// Lasts while the parts of a value are written.
    class Visit {
    public:
        Visit(SerializerContext& context, const void* value) : _context(context) { context.Enter(value); }
        Visit(const Visit&) = delete;
        Visit& operator=(const Visit&) = delete;
        ~Visit() { _context._open.pop_back(); }

    private:
        SerializerContext& _context;
    };

private:
    void Enter(const void* value);

    std::vector<const void*> _open;
};

}  // namespace Ovrin
