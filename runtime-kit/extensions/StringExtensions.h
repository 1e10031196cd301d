#pragma once

#include <string>
#include <string_view>

#include "engine/gui/GuiContent.h"
#include "support/text/Text.h"

namespace Brannoc {

/// Without the spaces of no width that input fields leave behind.
inline std::string RemoveZeroWidth(std::string_view text) { return ReplaceAll(text, "\u200B", ""); }

inline GuiContent ToGUIContent(std::string_view text) { return {.Text = std::string(text)}; }

/// The same for the moment, without allocating: the thread's next call overwrites it.
inline const GuiContent& ToTempContent(std::string_view text) {
    thread_local GuiContent content;
    content.Text = text;
    return content;
}

}  // namespace Brannoc
