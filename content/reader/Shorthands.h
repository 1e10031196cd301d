#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "serialization/loose/LooseValue.h"

namespace Havrel {

/// Writes out the short texts that stand for references, colours, formulas and times; `content/README.md`
/// lists them. What they name is looked up by whoever asks.
struct Shorthands {
    /// Throws a FormatException for one that can't be read.
    LooseValue Expand(const LooseValue& value) const;

    /// The uid of the record with this uid or friendly name.
    std::function<std::string(std::string_view name)> UidOf;
    std::function<void(std::string_view bundle, std::string_view asset)> NoteAsset;
    /// A key that is used, with its English text if that stands beside it.
    std::function<void(std::string_view key, std::optional<std::string_view> text)> NoteText;
    std::int64_t NowMs = 0;
    /// How often the live events have come before.
    int Run = 0;

private:
    LooseValue ExpandText(std::string_view text) const;
    LooseValue ExpandAsset(std::string_view address) const;
    std::string ExpandKey(std::string_view text) const;
};

}  // namespace Havrel
