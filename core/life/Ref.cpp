/*
 * Turns the pointer type of an empty Ref into the exception that dereferencing it throws.
 */
#include "core/life/Ref.h"

#include "core/errors/TypeName.h"

namespace Ovrin {

void Detail::ThrowMissing(const std::type_info& pointer) {
    std::string name = ShortTypeName(pointer);
    name.pop_back();  // the asterisk
    throw NullReferenceException("A " + name + " that is needed is missing.");
}

}  // namespace Ovrin
