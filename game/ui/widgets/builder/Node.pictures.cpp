/*
 * Builds the decorative pictures, bars and rings of the interface as children of a node. NewImage
 * sets up an image that takes no presses, and the other methods get their images from it, directly
 * or through one another, then add sprite type, tint, size and motion. Spinner, for instance, is a
 * FillRing, which in turn is a tinted Icon.
 */
#include "game/ui/widgets/builder/Node.h"

#include "engine/art/PaintSprite.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

constexpr float BarHeight = 40;
// Bar and FillBar both hand this to Cover with a minus sign, so that their fills leave the same
// rim of the track showing.
constexpr float BarInset = 5;

Node::Box NewTrack(const Node& parent) {
    return parent.Overlay("Bar").On(Surface::Pill).Pad(0).Height(BarHeight).MinWidth(160);
}

}  // namespace

Builder<Image> Node::NewImage(std::string name, std::shared_ptr<const Sprite> sprite) const {
    const auto image = NewElement(std::move(name)).With<Image>();
    image->SetSprite(std::move(sprite));
    image->IsHitTarget = false;
    image->HidesWithoutSprite = true;
    // How many pixels a sprite has says nothing of its place in a screen.
    for (const Axis axis : BothAxes)
        image.Element().SetSizes(axis, {0, 0});
    return image;
}

Builder<Image> Node::Picture(std::string_view sprite) const {
    const auto image = NewImage("Picture", Theme::IconSprite(sprite));
    image->SetKeepsAspect(true);
    return image.AlignX(Align::Stretch).AlignY(Align::Stretch);
}

Builder<Image> Node::Icon(std::string_view sprite, float size) const {
    const auto image = NewImage("Icon", Theme::IconSprite(sprite));
    image->SetKeepsAspect(true);
    return image.Size(size);
}

Builder<Image> Node::Backdrop(std::string_view sprite) const {
    // Kept in a variable because its border is still needed after NewImage has taken its own
    // pointer. Only a sprite with a border is sliced, so that stretching leaves its corners as
    // they are; it may also be null.
    const auto picture = Theme::IconSprite(sprite);
    const auto image = NewImage("Backdrop", picture).Cover();
    if (picture && picture->HasBorder()) image->SetType(ImageType::Sliced);
    return image;
}

Builder<Image> Node::Backdrop(Surface surface) const {
    const auto image = Backdrop().On(surface);
    // NewImage has cleared this already; clearing it after On makes it hold whatever On does to
    // the image.
    image->IsHitTarget = false;
    return image;
}

Builder<Image> Node::Divider() const {
    const auto line =
        NewImage("Divider", PaintSprite("panel radius=1")).Tint(Theme::FaintText.WithAlpha(0.3f));
    line->SetType(ImageType::Sliced);
    return line.Height(3).AlignX(Align::Stretch);
}

Builder<Image> Node::Effect(std::string name, Color color) const {
    return NewImage(std::move(name), PaintSprite("light glow"))
        .Tint(color)
        .Cover(48)
        .Plays(Pulse(1.2f, 1.15f))
        .Hidden();
}

Builder<Image> Node::Rays(Color color) const {
    // A full turn ends where it began, and the linear ease keeps the pace even, so the loop shows
    // no seam.
    const auto turning = ClipBuilder("Turn", 24).Turn(Itself, {0, -360}, {.Ease = Ease::Linear}).Loop();
    return Picture("light rays").Named("Rays").Tint(color.WithAlpha(0.6f)).Cover(120).Plays(turning);
}

Builder<Image> Node::Spinner() const {
    const auto turning = ClipBuilder("Turn", 1).Turn(Itself, {0, -360}, {.Ease = Ease::Linear}).Loop();
    const auto ring = FillRing().Named("Spinner").Plays(turning);
    // The missing quarter is what lets the eye see the ring turn.
    ring->SetFillAmount(0.75f);
    return ring;
}

Builder<Slider> Node::Bar(Tone tone) const {
    const auto bar = NewTrack(*this).With<Slider>();
    const auto fill = bar.Area("FillArea").Cover(-BarInset).NewImage("Fill", Theme::BarSprite(tone));
    fill->SetType(ImageType::Sliced);
    bar->Fill = fill;
    bar->Transition = Transition::None;
    return bar;
}

Builder<Image> Node::FillBar(Tone tone) const {
    const auto fill = NewTrack(*this).NewImage("Fill", Theme::BarSprite(tone)).Cover(-BarInset);
    // The image itself shows a share of its sprite, so no slider is needed as in Bar.
    fill->SetType(ImageType::Filled);
    fill->SetFillMethod(FillMethod::Rightwards);
    return fill;
}

Builder<Image> Node::FillRing(float size) const {
    const auto ring = Icon("shape ring", size).Named("Fill").Tint(Theme::Accent);
    ring->SetType(ImageType::Filled);
    ring->SetFillMethod(FillMethod::Clockwise);
    return ring;
}

}  // namespace Havrel
