/*
 * Turns a mismatch between the state a tokenizer needs and the one it is in into an exception that
 * names both.
 */
#include "serialization/tokens/TokenizerStack.h"

#include <fmt/format.h>
#include <string_view>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

std::string_view NameOf(TokenizerState state) noexcept {
    // Looked up by the state's number, so the order has to match `TokenizerState`: `UnionData` is
    // 6, the seventh name.
    constexpr std::string_view names[] = {"Root",  "Collection", "CollectionItem", "Map",        "MapItem",
                                          "Union", "UnionData",  "Struct",         "StructField"};
    return names[static_cast<std::size_t>(state)];
}

}  // namespace

void ThrowState(TokenizerState expected, TokenizerState found) {
    throw InvalidOperationException(
        fmt::format("Invalid state, expected \"{}\", got \"{}\".", NameOf(expected), NameOf(found)));
}

}  // namespace Ovrin
