#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// What a document is in the middle of.
enum class TokenizerState : std::uint32_t {
    Root,
    Collection,
    CollectionItem,
    Map,
    MapItem,
    Union,
    UnionData,
    Struct,
    StructField
};

[[noreturn]] void ThrowState(TokenizerState expected, TokenizerState found);

/// The collections, maps, unions and records that are open, from the document itself to the innermost one. A
/// `Level` is what the form keeps of each; it has a `State`.
template <class Level>
class TokenizerStack {
public:
    TokenizerStack() : _levels(1) {}

    Level& Push(TokenizerState state) {
        _levels.emplace_back().State = state;
        return _levels.back();
    }
    /// The innermost level, which has to be in that state.
    Level& Check(TokenizerState expected) {
        Level& top = _levels.back();
        if (top.State != expected) ThrowState(expected, top.State);
        return top;
    }
    void Pop() { _levels.pop_back(); }
    Level& Top() noexcept { return _levels.back(); }

private:
    std::vector<Level> _levels;
};

}  // namespace Ovrin
