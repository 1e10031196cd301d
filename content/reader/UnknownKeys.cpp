/*
 * Walks a source and what was written back from it side by side, and throws at the first key that
 * has no counterpart. Only keys are compared, never the values beside them.
 */
#include "content/reader/UnknownKeys.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/SerializerRegistry.h"
#include "serialization/records/RecordType.h"

namespace Havrel {
namespace {

bool IsKeyOfAnyField(std::string_view key) {
    // This is a loose test: the field may belong to any registered record, not just the one at
    // hand. The kind has to be tested first, as the cast is unchecked.
    return std::ranges::any_of(SerializerRegistry::Types(), [&](const TypeDescriptor* type) {
        return type->Kind == TypeKind::Record && static_cast<const RecordType*>(type)->FindField(key);
    });
}

}  // namespace

void RefuseUnknownKeys(const LooseValue& source, const LooseValue& writtenBack, LeftOut leftOut) {
    if (const auto* map = source.If<LooseMap>()) {
        for (const auto& [key, value] : *map) {
            if (const LooseValue* written = writtenBack.Find(key)) {
                RefuseUnknownKeys(value, *written, leftOut);
            } else if (key != "$t" && (leftOut == LeftOut::Nothing || !IsKeyOfAnyField(key))) {
                throw FormatException(fmt::format("There is no field \"{}\".", key));
            }
        }
    } else if (const auto* list = source.If<LooseList>(), *written = writtenBack.If<LooseList>();
               list && written) {
        // Items are paired by position, and those beyond the shorter list are not looked at.
        for (std::size_t index = 0; index < std::min(list->size(), written->size()); ++index)
            RefuseUnknownKeys((*list)[index], (*written)[index], leftOut);
    }
}

}  // namespace Havrel
