/*
 * Gives the paths of the font files; "Bold" becomes "OpenSans-Bold.ttf" in the build's font
 * folder.
 */
#include "engine/text/FontFiles.h"

#include <fmt/core.h>

namespace Ostrel::FontFiles {

std::string Text(std::string_view cut) { return fmt::format("{}/OpenSans-{}.ttf", TEXT_FONT_FOLDER, cut); }

std::string Icons() { return ICON_FONT_FILE; }

}  // namespace Ostrel::FontFiles
