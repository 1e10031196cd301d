/*
 * Returns the very path that the screenshot was written to, so that a caller can report it.
 */
#include "tests/engine/kit/Pictures.h"

#include "engine/drawing/Screenshot.h"
#include "tests/kit/ProjectFolder.h"

namespace Ostrel {

std::string SaveScreenPicture(std::string_view name) {
    const std::filesystem::path file = ProjectFolder() / "build/pictures" / (std::string(name) + ".png");
    SaveScreenshot(file.string());
    return file.string();
}

}  // namespace Ostrel
