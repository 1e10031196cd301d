#include "support/collections/OrderedDictionary.h"

#include "core/errors/Errors.h"

namespace Ovrin::Detail {

void ThrowMissingKey() { throw KeyNotFoundException(); }

void ThrowDuplicateKey() {
    throw ArgumentException("An item with the same key has already been added.", "key");
}

}  // namespace Ovrin::Detail
