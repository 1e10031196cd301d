/*
 * Assembles buttons, check boxes, sliders, text fields and dropdowns out of plain boxes, labels
 * and images. A control starts as a child of this node, gets its look and its component, and then
 * has that component pointed at the parts it drives, such as a handle, a caret or a list. The
 * order of the steps matters, since a later one may override what an earlier one has set.
 */
#include "game/ui/widgets/builder/Node.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/input/HitArea.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

constexpr float RoundButtonSize = 96;
// `Choice` also moves its list down by this height, so the field and the list stay in step.
constexpr float FieldHeight = 104;
/// The dark edge below a button's face, which its caption stays above.
constexpr float Lip = 9;

// Serves for the closed dropdown and for the rows of its list. The text takes the spare width,
// which pushes whatever is added later to the far end.
Builder<DropdownItem> AsOption(const Node::Box& row) {
    const auto item = row.With<DropdownItem>();
    item->Picture = row.Icon({}, IconSize::Small);
    item->Text = row.Text().Grow();
    return item;
}

}  // namespace

void Node::MakePressable() const {
    auto& button = Ensure<Button>();
    Ensure<HitArea>();
    // Takes the graphic that is on the node by now, so a surface or an image must come first.
    // Where a child is the graphic, as in `TextButton`, the caller sets it afterwards.
    button.TargetGraphic = SceneObject().GetComponent<Graphic>();
    button.PressedScale = 0.97f;
}

void Node::MakeButton(Tone tone, const Caption& caption) const {
    const Box row = Box(*_rect).AsRow().Centered().Gap(Space::Small).On(Surface::Card);
    row.Height(Theme::ButtonHeight).MinWidth(320).Pressable();
    // Replaces the padding that came with the surface, so it has to follow `On`. The extra room
    // below centres the caption on the face alone.
    Group().SetPadding({Space::Large, Space::Large, 0, Lip});
    Ensure<Image>().SetSprite(Theme::ButtonSprite(tone));
    Ensure<Button>().DisabledSprite = Theme::ButtonSprite(Tone::Muted);
    // A caption made from a member counts as present even with an empty text: the label is created
    // and handed to that member.
    if (!caption._isPresent) return;
    const auto label = row.NewText("Caption", TextRole::Button, caption._text);
    if (caption._wire) caption._wire(label);
}

// Resizes the labels that exist at this moment, hidden ones included, so a label that is added
// later keeps its normal size.
void Node::MakeCompact() const {
    Box(*_rect).Height(Theme::SmallButtonHeight).MinWidth(210);
    Group().SetPadding({Space::Medium, Space::Medium, 0, Lip});
    for (Label* const label : SceneObject().GetComponentsInChildren<Label>(true))
        Theme::Resize(*label, 34);
}

Builder<Button> Node::NewButton(std::string name, Tone tone, const Caption& caption) const {
    const Box node = NewElement(std::move(name)).AsButton(tone, caption);
    return {node, *node.Get<Button>()};
}

Builder<Button> Node::PrimaryButton(std::string name, const Caption& caption) const {
    return NewButton(std::move(name), Tone::Primary, caption);
}

Builder<Button> Node::SecondaryButton(std::string name, const Caption& caption) const {
    return NewButton(std::move(name), Tone::Secondary, caption);
}

Builder<Button> Node::PositiveButton(std::string name, const Caption& caption) const {
    return NewButton(std::move(name), Tone::Positive, caption);
}

Builder<Button> Node::DangerButton(std::string name, const Caption& caption) const {
    return NewButton(std::move(name), Tone::Danger, caption);
}

Builder<Button> Node::TextButton(std::string name, const Caption& caption) const {
    const auto button = Row(std::move(name)).Centered().Pad(Space::Small).With<Button>().Pressable();
    const auto label = button.Text(caption._text).Named("Caption").Tint(Theme::Info);
    button->TargetGraphic = label;
    if (caption._wire) caption._wire(label);
    return button;
}

Builder<Button> Node::IconButton(std::string name, std::string_view icon, Tone tone) const {
    const Box node = Overlay(std::move(name)).Size(RoundButtonSize).Pad(20);
    node.With<Image>()->SetSprite(Theme::RoundButtonSprite(tone));
    node.Picture(icon).Named("Icon");
    const auto button = node.With<Button>().Pressable();
    button->DisabledSprite = Theme::RoundButtonSprite(Tone::Muted);
    button->PressedScale = 0.92f;
    return button;
}

Builder<Button> Node::CloseCross() const {
    // Anchor and pivot are both the upper right corner, so the offset makes the cross stick out by
    // 24 to the right and above.
    return IconButton("Close", "close", Tone::Danger).Pin(Align::End, Align::Start, {24, 24});
}

Builder<Button> Node::TouchArea(std::string name) const {
    const auto button = Area(std::move(name)).Cover().With<Button>().Pressable();
    button->Transition = Transition::None;
    return button;
}

Builder<Toggle> Node::CheckBox(std::string name, const Caption& caption) const {
    const auto toggle = Row(std::move(name)).Pad(0, Space::Tiny).With<HitArea>().With<Toggle>();
    const Box box = toggle.Overlay("Box").On(Surface::Tile).Pad(Space::Tiny).Size(72);
    toggle->TargetGraphic = box;
    toggle->CheckMark = box.Picture("check").Named("Check").Tint(Theme::Good);
    if (!caption._isPresent) return toggle;
    const auto label = toggle.Text(caption._text).Named("Caption");
    if (caption._wire) caption._wire(label);
    return toggle;
}

Builder<Slider> Node::SliderBar(std::string name) const {
    const auto slider = Bar(Tone::Secondary).Named(std::move(name));
    slider.Area("Reach").Cover(Space::Medium).With<HitArea>();
    const auto handle = slider.Area("Track")
                            .Cover(-Space::Small)
                            .NewImage("Handle", Theme::RoundButtonSprite(Tone::Primary))
                            .Size(72);
    slider->Handle = handle;
    slider->TargetGraphic = handle;
    slider->Transition = Transition::ColorTint;
    return slider;
}

Builder<InputField> Node::TextField(std::string name, std::string_view placeholder) const {
    const auto field =
        Overlay(std::move(name)).On(Surface::Well).Height(FieldHeight).MinWidth(320).With<InputField>();
    const Box inside = field.Area("Inside").Cover(-Space::Medium).Clipped();
    // `Cover` has drawn it in on all four sides. This keeps the gap at the sides but gives back
    // the full height, so less is clipped above and below.
    inside->SetSizeDelta({-2 * Space::Medium, 0});
    field->TargetGraphic = field;
    const auto text = inside.Text().Literal().ContentX(Align::Start);
    text->SetShrinksTo(0);
    const auto selection =
        text.Area("Selection").Size(0, 52).With<Image>().Tint(Theme::Accent.WithAlpha(0.35f)).Hidden();
    const auto caret = text.Area("Caret").Size(4, 52).With<Image>().Tint(Theme::Accent).Hidden();
    field->TextLabel = text;
    field->Selection = selection;
    field->Caret = caret.Plays(ClipBuilder("Blink", 1).Alpha(Itself, {1, 0, 1}).Loop());
    field->Placeholder =
        inside.Text(placeholder).Named("Placeholder").Tint(Theme::FaintText).ContentX(Align::Start);
    return field;
}

Builder<Dropdown> Node::Choice(std::string name) const {
    const Box row =
        Row(std::move(name)).On(Surface::Well).Pad(Space::Medium, 0).Height(FieldHeight).MinWidth(320);
    const auto dropdown = row.With<Dropdown>();
    dropdown->TargetGraphic = row;
    dropdown->Caption = AsOption(row);
    row.Icon("chevron-down", IconSize::Small).Tint(Theme::Accent);

    const Box options = row.Area("Options").Cover().Hidden();
    // A canvas of its own lifts the list above the dropdown's later neighbours. Order 100 puts it
    // in front of an `InnerPopup`, which uses 0 in the same layer.
    auto& canvas = options.With<Canvas>().Self();
    canvas.OverridesSorting = true;
    canvas.Sorting = SortingLayer::Popups;
    canvas.SortingOrder = 100;
    // Reaches 4000 beyond the field on each side, so that a press elsewhere closes the list. It
    // must be added before the sheet: lying in front, it would take the presses meant for the
    // rows.
    options.TouchArea("Outside").Cover(4000).OnClick(&Dropdown::Close);
    const Box sheet =
        options.Panel().Pad(Space::Tiny).Pin(Align::Stretch, Align::Start, {0, -FieldHeight - Space::Tiny});
    dropdown->List = options;
    dropdown->RowTemplate =
        AsOption(sheet.ScrollList().Height(460).Gap(0).Row("Option").Pad(Space::Small).Pressable().Hidden());
    return dropdown;
}

}  // namespace Havrel
