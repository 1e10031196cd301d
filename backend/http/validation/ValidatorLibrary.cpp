/*
 * Keeps one check per message type, chosen by priority as checks are added, and runs it on a
 * message. A type without a check passes, but a null message fails whatever its type.
 */
#include "backend/http/validation/ValidatorLibrary.h"

#include <fmt/format.h>
#include <limits>

#include "core/errors/TypeName.h"

namespace OvrinNet {

// With priority 5 present, a check of 3 is dropped without a word, another 5 throws, and a 7 takes
// its place.
void ValidatorLibrary::Add(const std::type_info& type, int priority, Check check) {
    if (const auto present = _validators.find(type); present != _validators.end()) {
        if (present->second.Priority > priority) return;
        if (present->second.Priority == priority) {
            throw InvalidOperationException(
                fmt::format("Attempted to add two validators of the same priority {} for type \"{}\".",
                            priority, ShortTypeName(type)));
        }
    }
    _validators.insert_or_assign(type, Entry{priority, std::move(check)});
}

void ValidatorLibrary::Validate(const MessageType& type, const LooseValue& message) const {
    if (message.IsNull()) throw ArgumentNullException("object");
    if (const auto found = _validators.find(type.Type); found != _validators.end())
        found->second.Run(message);
}

int ValidatorLibrary::GetPriority(const std::type_info& type) const {
    const auto found = _validators.find(type);
    return found == _validators.end() ? std::numeric_limits<int>::min() : found->second.Priority;
}

}  // namespace OvrinNet
