#include "serialization/SerializerContext.h"

#include <algorithm>

#include "core/errors/Errors.h"

namespace Ovrin {

void SerializerContext::Enter(const void* value) {
    if (std::ranges::find(_open, value) != _open.end()) {
        throw InvalidOperationException("Cycle detected in object graph.");
    }
    _open.push_back(value);
}

}  // namespace Ovrin
