#pragma once

#include <span>

#include "engine/gui/GuiStyle.h"

namespace Ostrel {

struct GuiLayoutOption {
    enum class Kind { ExpandWidth, ExpandHeight };

    Kind What;
    bool Value;

    friend constexpr bool operator==(const GuiLayoutOption&, const GuiLayoutOption&) noexcept = default;
};

enum class GuiDirection { Horizontal, Vertical };

/// Lays out the controls of debug panels. Nothing is drawn here: it only sees to it that groups end in order.
class GuiLayout {
public:
    static void BeginGroup(GuiDirection direction, std::span<const GuiLayoutOption> options,
                           const GuiStyle& style = {});
    static void EndGroup(GuiDirection direction);
};

}  // namespace Ostrel
