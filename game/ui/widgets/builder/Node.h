#pragma once

#include <string>
#include <string_view>

#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/SortingLayer.h"
#include "engine/ui/layout/Align.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Ostrel {
class Button;
class Dropdown;
class Image;
class InputField;
class Label;
class LayoutElement;
class LayoutGroup;
class ScrollView;
class Slider;
class Toggle;
}  // namespace Ostrel

namespace Havrel {

template <class T>
class Builder;
class Caption;

/// A place in a template that is being built, and all that can be put there. Each function adds a child and
/// returns it. A text that begins with "IDS_" is a key; any other is shown as it is, after "loc:" and
/// variables.
class Node {
public:
    using Box = Builder<RectTransform>;

    // ---- Once, on the root of a view. They return where the content goes.

    /// A canvas with the game's backdrop, and a column within the safe area.
    Box Screen() const;
    /// The same, with room left for the top and the bottom bar.
    Box ScreenBetweenBars() const;
    /// A canvas that shows what lies behind it, and an overlay within the safe area.
    Box Hud(SortingLayer layer = SortingLayer::Ui, int order = 0) const;
    /// A canvas that dims all behind it (its child "Scrim"), and a panel that pops up in the middle.
    Box Dialog(SortingLayer layer = SortingLayer::Popups) const;

    // ---- Containers

    /// From the left; its children are centred in height.
    Box Row(std::string name = "Row") const;
    /// From the top; its children are as wide as it is.
    Box Column(std::string name = "Column") const;
    /// Its children lie over each other, centred, the last in front.
    Box Overlay(std::string name = "Overlay") const;
    /// The columns share the width.
    Box Grid(int columns, std::string name = "Grid") const;
    /// Cells as large as the largest child, as many to a row as fit, centred.
    Box Flow(std::string name = "Flow") const;
    /// Columns on a surface.
    Box Panel(std::string name = "Panel") const;
    Box Card(std::string name = "Card") const;
    Box Well(std::string name = "Well") const;
    /// Small rows on a surface.
    Box Pill(std::string name = "Pill") const;
    Box Tag(std::string name = "Tag") const;
    Box Ribbon(std::string name = "Ribbon") const;

    /// These take the room that is left. What is added to them goes into their `Content()`.
    Builder<ScrollView> ScrollList(std::string name = "List") const;
    Builder<ScrollView> ScrollGrid(int columns, std::string name = "List") const;
    Builder<ScrollView> ScrollRow(float height, std::string name = "List") const;

    /// A rectangle that lays nothing out: its children cover it, are pinned, or are placed by code.
    Box Area(std::string name) const;
    /// A point outside all layout: an anchor, the home of a pool, or a thing in space.
    Box Object(std::string name) const;
    /// Takes the room that is left in a row or column.
    Box Spacer() const;
    Builder<Image> Divider() const;

    // ---- Texts

    /// Huge and golden: "Victory".
    Builder<Label> Display(std::string_view text = {}) const;
    Builder<Label> Title(std::string_view text = {}) const;
    Builder<Label> Heading(std::string_view text = {}) const;
    Builder<Label> Paragraph(std::string_view text = {}) const;
    /// One line, which shrinks where it must.
    Builder<Label> Text(std::string_view text = {}) const;
    /// Small and faint.
    Builder<Label> Note(std::string_view text = {}) const;
    /// Bold, and readable on top of pictures.
    Builder<Label> Number(std::string_view text = {}) const;

    // ---- Pictures. Sprites are named as for `Theme::IconSprite`; without one, nothing is drawn until code
    // sets it.

    Builder<Image> Icon(std::string_view sprite = {}, float size = IconSize::Medium) const;
    /// As large as it is told to be, or as its overlay; it keeps its shape.
    Builder<Image> Picture(std::string_view sprite = {}) const;
    /// Covers this node, outside its layout.
    Builder<Image> Backdrop(std::string_view sprite = {}) const;
    Builder<Image> Backdrop(Surface surface) const;
    /// A pulsing glow around this node, off until code activates it.
    Builder<Image> Effect(std::string name, Color color = Theme::Accent) const;
    /// Slowly turning rays behind what is added after it.
    Builder<Image> Rays(Color color = Theme::Accent) const;
    Builder<Image> Spinner() const;

    /// A slider that only shows its value. What is added to it is centred on it.
    Builder<Slider> Bar(Tone tone = Tone::Positive) const;
    /// The same for code that sets an image's fill amount: returns the image, whose `Parent()` is the track.
    Builder<Image> FillBar(Tone tone = Tone::Positive) const;
    /// A ring that fills clockwise.
    Builder<Image> FillRing(float size = IconSize::Medium) const;

    // ---- Controls. A button is a row, to which icons and prices may be added.

    /// Gold: the one thing that the screen is for.
    Builder<Button> PrimaryButton(std::string name, const Caption& caption) const;
    Builder<Button> SecondaryButton(std::string name, const Caption& caption) const;
    /// Green: to buy or to collect.
    Builder<Button> PositiveButton(std::string name, const Caption& caption) const;
    Builder<Button> DangerButton(std::string name, const Caption& caption) const;
    /// Only its caption, like a link.
    Builder<Button> TextButton(std::string name, const Caption& caption) const;
    Builder<Button> IconButton(std::string name, std::string_view icon, Tone tone = Tone::Secondary) const;
    /// "Close", on this node's upper right corner.
    Builder<Button> CloseCross() const;
    /// Invisible, and covers this node.
    Builder<Button> TouchArea(std::string name) const;

    Builder<Toggle> CheckBox(std::string name, const Caption& caption) const;
    Builder<Slider> SliderBar(std::string name) const;
    Builder<InputField> TextField(std::string name, std::string_view placeholder = {}) const;
    Builder<Dropdown> Choice(std::string name) const;

    // ---- Components

    /// A child with that component, which lays itself out if it has a `Build`. Its name is its class's.
    template <class T>
    Builder<T> Add(std::string name = {}) const;
    /// The same on this very node.
    template <class T>
    Builder<T> With() const;

    // ---- What is there already

    /// The first below this node that has the name.
    Box Find(std::string_view name) const;
    Box Parent() const;
    /// Where its children go: itself, but for a scroll view.
    Box Content() const;

    RectTransform& Rectangle() const noexcept { return *_rect; }
    GameObject& SceneObject() const noexcept { return *_rect->GetGameObject(); }
    operator GameObject*() const noexcept { return &SceneObject(); }

protected:
    explicit Node(RectTransform& rect) noexcept : _rect(&rect) {}

    void MakeLine(Axis direction) const;
    void MakeOverlay(Align align) const;
    void MakeGrid(int columns) const;
    void MakeSurface(Surface surface) const;
    void MakeText(TextRole role, std::string_view text) const;
    void MakePressable() const;
    void MakeButton(Tone tone, const Caption& caption) const;
    void MakeCompact() const;
    void MakeScrollView(Axis direction) const;

    void SetSourceText(std::string_view text) const;
    void SetSide(Axis axis, float size) const;
    void SetGrowing(float share) const;
    void SetGap(float gap) const;
    void SetPadding(float horizontal, float vertical) const;
    void SetContentAlignment(Axis axis, Align align) const;
    void SetPinned(Align horizontal, Align vertical, Vector2 offset) const;
    void SetCovering(float margin) const;
    void SetClipping() const;
    LayoutElement& Element() const;

    [[noreturn]] void ThrowMissing(const std::type_info& component) const;

    template <class T>
    T& Ensure() const {
        T* const found = SceneObject().GetComponent<T>();
        return found ? *found : *SceneObject().AddComponent<T>();
    }

private:
    template <class T>
    friend class Builder;

    /// Outside any layout.
    Box NewChild(std::string name) const;
    Box NewElement(std::string name) const;
    Builder<Label> NewText(std::string name, TextRole role, std::string_view text) const;
    Builder<Image> NewImage(std::string name, std::shared_ptr<const Sprite> sprite) const;
    Builder<Button> NewButton(std::string name, Tone tone, const Caption& caption) const;
    RectTransform& ContentRect() const;
    Box MakeCanvas(SortingLayer layer, int order) const;
    template <class Group>
    Group& ReplaceGroup() const;
    LayoutGroup& Group() const;
    bool IsCentred() const;

    RectTransform* _rect;
    /// The root of a widget that names no layout is as large as what it holds.
    bool _wrapsChildren = false;
};

}  // namespace Havrel
