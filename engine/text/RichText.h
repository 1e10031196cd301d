#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

namespace Ostrel {

/// A text with its tags taken out and turned into runs of one look each.
struct RichText {
    struct Run {
        /// Bytes of `Text`.
        std::size_t Begin = 0;
        std::size_t End = 0;
        /// None for that of the label.
        std::optional<Color> Tint;
        /// Times the size of the label.
        float Scale = 1;
        bool IsBold = false;
        bool IsItalic = false;
        std::optional<std::string> Link;
        /// A run with an icon is one character, which keeps its room.
        std::optional<int> Icon;
    };

    /// Sizes in tags are told against that of the font. What is no tag, or none that we know, stays text.
    static RichText Parse(std::string_view markup, float fontSize);
    /// With everything as it stands, for what players have written.
    static RichText Literal(std::string_view text);

    /// Valid UTF-8, whatever it was made from.
    std::string Text;
    std::vector<Run> Runs;
};

}  // namespace Ostrel
