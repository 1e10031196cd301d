#pragma once

#include "engine/gui/GuiStyle.h"

namespace Ostrel {

/// The styles that debug panels start from.
struct GuiSkin {
    GuiStyle Box{.Alignment = TextAnchor::UpperCenter};
    GuiStyle DropDown;
    GuiStyle Label;
    GuiStyle BoldLabel{.IsBold = true};
    GuiStyle Button{.Alignment = TextAnchor::MiddleCenter};
    GuiStyle VerticalScrollbar;
    GuiStyle EvenRow;
    GuiStyle OddRow;
};

}  // namespace Ostrel
