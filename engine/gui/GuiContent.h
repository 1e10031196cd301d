#pragma once

#include <memory>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

class Texture;

/// What a control of a debug panel shows.
struct GuiContent {
    std::string Text;
    std::shared_ptr<const Texture> Image;
    std::string Tooltip;
};

}  // namespace Ostrel
