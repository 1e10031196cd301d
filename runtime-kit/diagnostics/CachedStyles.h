/*
 * Supplies debug panels with scope-bound layout groups, one-element option arrays and ready-made
 * styles. The styles are compile-time constants derived from one default-constructed skin, so
 * using one builds nothing at run time and no panel can alter what another sees. A group opens in
 * its constructor and closes in its destructor, so groups nest just as the blocks that hold them
 * do.
 */
#pragma once

#include <array>
#include <span>

#include "engine/gui/GuiLayout.h"
#include "engine/gui/GuiSkin.h"

namespace Brannoc {

namespace Detail {

// Must stay fully computable at compile time: a skin member that needs run-time work would stop
// the styles below from compiling.
inline constexpr GuiSkin Skin{};

// Takes the style by value, so the skin's own entry keeps its alignment and only the returned copy
// changes.
constexpr GuiStyle Anchored(GuiStyle style, TextAnchor anchor) {
    style.Alignment = anchor;
    return style;
}
constexpr GuiStyle RichText(GuiStyle style) {
    style.IsRichText = true;
    return style;
}

}  // namespace Detail

/// What debug panels share: groups that lay out the controls of a block beside or below each other, and
/// styles.
class CachedStyles {
    // With the direction as a template argument, the destructor ends the same direction the
    // constructor began, without a field to remember it. An unnamed group would close at the end
    // of its own statement, before any control is drawn; nodiscard warns of that.
    template <GuiDirection Direction>
    class [[nodiscard]] LayoutGroup {
    public:
        explicit LayoutGroup(std::span<const GuiLayoutOption> options = {}, const GuiStyle& style = {}) {
            GuiLayout::BeginGroup(Direction, options, style);
        }
        // Runs on every way out of the block, early returns and exceptions included, which keeps
        // begin and end calls paired.
        ~LayoutGroup() { GuiLayout::EndGroup(Direction); }
        // A copy would end the same group a second time.
        LayoutGroup(const LayoutGroup&) = delete;
        LayoutGroup& operator=(const LayoutGroup&) = delete;
    };

public:
    using HorizontalLayoutGroup = LayoutGroup<GuiDirection::Horizontal>;
    using VerticalLayoutGroup = LayoutGroup<GuiDirection::Vertical>;

    // Arrays of one, because a group takes its options as a span and an array converts to that.
    // The braces stand for the std::array, the built-in array inside it, and the option.
    struct Options {
        using Option = std::array<GuiLayoutOption, 1>;
        static constexpr Option ExpandHeight{{{GuiLayoutOption::Kind::ExpandHeight, true}}};
        static constexpr Option NotExpandHeight{{{GuiLayoutOption::Kind::ExpandHeight, false}}};
        static constexpr Option ExpandWidth{{{GuiLayoutOption::Kind::ExpandWidth, true}}};
        static constexpr Option NotExpandWidth{{{GuiLayoutOption::Kind::ExpandWidth, false}}};
    };

    // Order matters: an initializer here can use only members declared above it, so BoxStyle and
    // LabelStyle must come before the styles built from them.
    struct Styles {
        static constexpr GuiStyle BoxStyle = Detail::Skin.Box;
        // The lambda is called on the spot at compile time, since changing a single member of a
        // copy takes statements.
        static constexpr GuiStyle NoMarginBoxStyle = [] {
            GuiStyle style = Detail::Skin.Box;
            style.Margin = {};
            return style;
        }();
        static constexpr GuiStyle DropDownStyle = Detail::Skin.DropDown;
        static constexpr GuiStyle LabelStyle = Detail::Skin.Label;
        // Equal to MiddleLeftAlignedLabel as long as LabelStyle is the skin's plain label; a
        // change to LabelStyle would reach this one but not the other.
        static constexpr GuiStyle LeftAlignedLabel = Detail::Anchored(LabelStyle, TextAnchor::MiddleLeft);
        static constexpr GuiStyle RichTextLabelStyle = Detail::RichText(Detail::Skin.Label);
        static constexpr GuiStyle CenteredBoldLabelStyle =
            Detail::Anchored(Detail::Skin.BoldLabel, TextAnchor::MiddleCenter);
        static constexpr GuiStyle LeftAlignedBoldLabelStyle =
            Detail::Anchored(Detail::Skin.BoldLabel, TextAnchor::MiddleLeft);
        static constexpr GuiStyle TopRightAlignedLabel =
            Detail::Anchored(Detail::Skin.Label, TextAnchor::UpperRight);
        static constexpr GuiStyle MiddleRightAlignedLabel =
            Detail::Anchored(Detail::Skin.Label, TextAnchor::MiddleRight);
        static constexpr GuiStyle BottomRightAlignedLabel =
            Detail::Anchored(Detail::Skin.Label, TextAnchor::LowerRight);
        static constexpr GuiStyle TopLeftAlignedLabel =
            Detail::Anchored(Detail::Skin.Label, TextAnchor::UpperLeft);
        static constexpr GuiStyle MiddleLeftAlignedLabel =
            Detail::Anchored(Detail::Skin.Label, TextAnchor::MiddleLeft);
        static constexpr GuiStyle BottomLeftAlignedLabel =
            Detail::Anchored(Detail::Skin.Label, TextAnchor::LowerLeft);
        static constexpr GuiStyle LeftImageLabel = [] {
            GuiStyle style = Detail::Skin.Label;
            style.ImagePosition = ImagePosition::ImageLeft;
            return style;
        }();
        static constexpr GuiStyle TitleLabelStyle = [] {
            GuiStyle style = Detail::Anchored(Detail::Skin.BoldLabel, TextAnchor::MiddleCenter);
            style.FontSize = 24;
            return style;
        }();
        static constexpr GuiStyle ButtonStyle = Detail::Skin.Button;
        // Looks like a box but reads like a label: the alignment and text color are replaced, and
        // the rest stays as in BoxStyle.
        static constexpr GuiStyle BoxButton = [] {
            GuiStyle style = Detail::Anchored(BoxStyle, TextAnchor::MiddleLeft);
            style.TextColor = LabelStyle.TextColor;
            return style;
        }();
        static constexpr GuiStyle RichTextButtonStyle = Detail::RichText(Detail::Skin.Button);
        static constexpr GuiStyle VerticalScrollbarStyle = Detail::Skin.VerticalScrollbar;
        static constexpr GuiStyle EvenBackground = Detail::Skin.EvenRow;
        static constexpr GuiStyle OddBackground = Detail::Skin.OddRow;
    };
};

}  // namespace Brannoc
