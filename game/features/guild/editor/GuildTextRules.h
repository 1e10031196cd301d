#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// What the form makes of a guild's name or description.
struct CheckedText {
    enum class Fault { None, TooShort, TooLong, InvalidCharacters, TooManySpaces };

    Fault Found = Fault::None;
    /// Without that fault, where it can be mended.
    std::string Text;
};

/// While he types, the player may be about to write the next word: trailing spaces then don't count.
enum class TextStage { Typing, Final };

CheckedText CheckGuildAlias(std::string text, TextStage stage);
CheckedText CheckGuildDescription(std::string text, TextStage stage);

}  // namespace Havrel
