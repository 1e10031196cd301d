/*
 * Sets up whole screens, overlays, dialogs and scrolling lists on the node's own object.
 * MakeCanvas gives it a canvas and returns the safe area within. Hud, Screen and Dialog put their
 * content there, while backdrops and scrim hang on the root and so aren't held to the safe area.
 * MakeScrollView makes a view that scrolls in one direction.
 */
#include "game/ui/widgets/builder/Node.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/input/HitArea.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/canvas/SafeCanvas.h"

namespace Havrel {

namespace {

constexpr float ScreenMargin = 32;

}  // namespace

Node::Box Node::MakeCanvas(SortingLayer layer, int order) const {
    SceneObject().SetLayer(Layer::UI);
    Ensure<CanvasScaler>();
    Ensure<Canvas>().Sorting = layer;
    Ensure<Canvas>().SortingOrder = order;
    const Box safeArea = Box(*_rect).Area("SafeArea").Cover();
    // Comes last because it registers the canvas at once if the object is active. The manager
    // moves canvases to its own UI layer unless told to keep theirs, hence the flag for other
    // layers.
    SafeCanvas::AddToObject(SceneObject(), &safeArea.Self(), false, layer != SortingLayer::Ui);
    return safeArea;
}

Node::Box Node::Hud(SortingLayer layer, int order) const {
    return MakeCanvas(layer, order).Overlay("Content");
}

Node::Box Node::Screen() const {
    const Box root(*_rect);
    root.Backdrop("panel fill=#1F2759,#121633,#0B0E22 radius=0")->SetType(ImageType::Sliced);
    root.Backdrop("light glow")
        .Named("Light")
        .Tint(Color::Hex(0x6A4FD8, 0.45f))
        .Size(2200, 1500)
        .Pin(Align::Center, Align::Start, {0, 750});
    // The backdrops take no presses, so the root needs an area of its own to catch them.
    root.With<HitArea>();
    return MakeCanvas(SortingLayer::Ui, 0).Column("Content").Pad(ScreenMargin).Gap(Space::Medium);
}

Node::Box Node::ScreenBetweenBars() const {
    const Box content = Screen();
    // Replaces the even padding that Screen has set, so the side margins must be given again.
    content.Group().SetPadding({ScreenMargin, ScreenMargin, Theme::TopBarHeight + Space::Medium,
                                Theme::BottomBarHeight + Space::Medium});
    return content;
}

Node::Box Node::Dialog(SortingLayer layer) const {
    // Made before the content so that it lies beneath, and apart from the panel so that it fades
    // while only the panel pops.
    Box(*_rect).Area("Scrim").Cover(Space::Tiny).On(Surface::Shade).Plays(Fade(0.15f));
    const Box panel = Hud(layer).Pad(Space::Medium, 64).Panel("Dialog").Width(Theme::DialogWidth);
    return panel.Pad(48).Gap(32).Plays(Pop(0.22f));
}

void Node::MakeScrollView(Axis direction) const {
    const bool isVertical = direction == Axis::Vertical;
    const Builder view(Ensure<ScrollView>());
    Ensure<HitArea>();
    for (const Axis axis : BothAxes)
        view.Element().SetSizes(axis, {.Min = 100, .Flexible = 1});

    // Wider than the list, so that the shadows of its rows aren't cut off.
    const Box viewport = view.Area("Viewport").Clipped();
    viewport->SetSizeDelta(isVertical ? Vector2{2 * Space::Small, 0} : Vector2{0, 2 * Space::Small});
    const Box content = isVertical ? viewport.Column("Content").Pin(Align::Stretch, Align::Start)
                                   : viewport.Row("Content").Pin(Align::Start, Align::Stretch);
    // Makes up for the wider viewport: a list 600 wide has a viewport of 600 plus twice Small, and
    // this padding brings the rows back to 600.
    content.Pad(Space::Small);

    view->Viewport = viewport;
    view->Content = content;
    view->Vertical = isVertical;
    view->Horizontal = !isVertical;
}

Builder<ScrollView> Node::ScrollList(std::string name) const {
    return Add<ScrollView>(std::move(name)).AsScrollView(Axis::Vertical);
}

Builder<ScrollView> Node::ScrollGrid(int columns, std::string name) const {
    // The cast below holds only because AsGrid has made the group a grid.
    const auto list = ScrollList(std::move(name)).AsGrid(columns).Pad(Space::Small);
    // A card that is much wider than on a phone would show no more than a strip of its picture.
    static_cast<GridLayout&>(list.Group()).SetUsualWidth(CanvasScaler().ReferenceSize.X);
    return list;
}

Builder<ScrollView> Node::ScrollRow(float height, std::string name) const {
    return Add<ScrollView>(std::move(name)).AsScrollView(Axis::Horizontal).Height(height);
}

}  // namespace Havrel
