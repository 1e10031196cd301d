/*
 * Creates the children of a node and sets how they are laid out. A container function makes a
 * child through `NewElement`, gives it a layout group, and may then add a surface, whose padding
 * needs that group. Settings for the children go to the group on `ContentRect()`, while a node's
 * own size, growth and pinning go to its `LayoutElement` and its rectangle. Missing components are
 * mostly added on demand, but a missing group is an error.
 */
#include "game/ui/widgets/builder/Node.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/graphics/RectMask.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/LinearLayout.h"
#include "engine/ui/layout/StackLayout.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

// In the order of `Surface`: to the sides, and above and below.
constexpr Vector2 Paddings[] = {{40, 40}, {24, 24}, {24, 24}, {16, 16}, {20, 6}, {14, 14},
                                {48, 14}, {14, 2},  {24, 16}, {0, 0},   {0, 0}};

}  // namespace

// For a scroll view that has its content, children and layout groups go there, while sizes and
// anchors still apply to the view itself.
RectTransform& Node::ContentRect() const {
    const auto* const list = SceneObject().GetComponent<ScrollView>();
    return list && list->Content ? *list->Content : *_rect;
}

Node::Box Node::NewChild(std::string name) const {
    GameObject* const child = GameObject::CreateRect(std::move(name), &ContentRect());
    child->SetLayer(SceneObject().GetLayer());
    return Box(*child->GetRectTransform());
}

Node::Box Node::NewElement(std::string name) const {
    // Without a group the root couldn't take its size from its children. This happens on the first
    // child only, and a layout chosen earlier is kept.
    if (_wrapsChildren && !ContentRect().GetGameObject()->GetComponent<LayoutGroup>())
        MakeOverlay(Align::Stretch);
    const Box child = NewChild(std::move(name));
    child->FillParent();
    return child;
}

Node::Box Node::Row(std::string name) const { return NewElement(std::move(name)).AsRow(); }
Node::Box Node::Column(std::string name) const { return NewElement(std::move(name)).AsColumn(); }
Node::Box Node::Overlay(std::string name) const { return NewElement(std::move(name)).AsOverlay(); }
Node::Box Node::Grid(int columns, std::string name) const {
    return NewElement(std::move(name)).AsGrid(columns);
}
Node::Box Node::Flow(std::string name) const { return Grid(0, std::move(name)); }
Node::Box Node::Panel(std::string name) const {
    return Column(std::move(name)).On(Surface::Panel).Gap(Space::Medium);
}
Node::Box Node::Card(std::string name) const { return Column(std::move(name)).On(Surface::Card); }
Node::Box Node::Well(std::string name) const { return Column(std::move(name)).On(Surface::Well); }

Node::Box Node::Pill(std::string name) const {
    return Row(std::move(name)).On(Surface::Pill).Gap(Space::Tiny).Centered().AlignX(Align::Center);
}

// The second surface replaces the sprite and the padding of the pill; its tiny gap and its
// centring stay.
Node::Box Node::Tag(std::string name) const { return Pill(std::move(name)).On(Surface::Tag); }
Node::Box Node::Ribbon(std::string name) const { return Row(std::move(name)).On(Surface::Ribbon).Centered(); }
Node::Box Node::Area(std::string name) const { return NewElement(std::move(name)); }
Node::Box Node::Spacer() const { return NewElement("Spacer").Grow(); }

Node::Box Node::Object(std::string name) const {
    const Box child = NewChild(std::move(name));
    child.Element().SetIgnoreLayout(true);
    return child;
}

// Looks through all levels below, hidden objects included. If several have the name, the first one
// found wins.
Node::Box Node::Find(std::string_view name) const {
    for (RectTransform* const below : SceneObject().GetComponentsInChildren<RectTransform>(true)) {
        if (below != _rect && below->Name() == name) return Box(*below);
    }
    throw KeyNotFoundException(fmt::format("'{}' holds no '{}'.", _rect->Name(), name));
}

Node::Box Node::Parent() const { return Box(*Ref(_rect->ParentRect())); }

Node::Box Node::Content() const { return Box(ContentRect()); }

void Node::ThrowMissing(const std::type_info& component) const {
    throw InvalidOperationException(fmt::format("'{}' has no {}.", _rect->Name(), ShortTypeName(component)));
}

template <class NewGroup>
NewGroup& Node::ReplaceGroup() const {
    // Destroyed at once, so that the old group is gone before the new one is added. Its padding,
    // gap and alignment go with it, so a layout has to be chosen before these are set.
    DestroyImmediate(ContentRect().GetGameObject()->GetComponent<LayoutGroup>());
    return *ContentRect().GetGameObject()->AddComponent<NewGroup>();
}

LayoutGroup& Node::Group() const {
    auto* const group = ContentRect().GetGameObject()->GetComponent<LayoutGroup>();
    if (!group) ThrowMissing(typeid(LayoutGroup));
    return *group;
}

LayoutElement& Node::Element() const { return Ensure<LayoutElement>(); }

void Node::MakeLine(Axis direction) const {
    auto& line = ReplaceGroup<LinearLayout>();
    line.SetDirection(direction);
    line.SetSpacing(Space::Small);
    line.SetAlignment(Axis::Horizontal, direction == Axis::Vertical ? Align::Stretch : Align::Start);
    line.SetAlignment(Axis::Vertical, direction == Axis::Vertical ? Align::Start : Align::Center);
}

void Node::MakeOverlay(Align align) const {
    auto& stack = ReplaceGroup<StackLayout>();
    for (const Axis axis : BothAxes)
        stack.SetAlignment(axis, align);
}

void Node::MakeGrid(int columns) const {
    auto& grid = ReplaceGroup<GridLayout>();
    grid.SetSpacing({Space::Medium, Space::Medium});
    grid.SetAlignment(Axis::Horizontal, columns > 0 ? Align::Stretch : Align::Center);
    grid.SetColumns(columns);
}

void Node::MakeSurface(Surface surface) const {
    auto& image = Ensure<Image>();
    image.SetSprite(Theme::SpriteOf(surface));
    image.SetType(ImageType::Sliced);
    // What is small often lies on top of something that can be pressed.
    image.IsHitTarget = surface != Surface::Pill && surface != Surface::Tag && surface != Surface::Outline;
    // The value of the surface is the index, so the table needs an entry for each, in the same
    // order. Value 4, for example, gives 20 to the sides and 6 above and below.
    const Vector2 padding = Paddings[static_cast<int>(surface)];
    if (ContentRect().GetGameObject()->GetComponent<LayoutGroup>()) SetPadding(padding.X, padding.Y);
}

void Node::SetSide(Axis axis, float size) const {
    Element().SetSizes(axis, LayoutSizes::Fixed(size));
    // Also where no group sizes it.
    const int i = IndexOf(axis);
    Vector2 min = _rect->AnchorMin();
    Vector2 max = _rect->AnchorMax();
    // Brings both anchors to their middle, so that the side no longer follows the parent's: 0 and
    // 1 both become 0.5, while a pinned 1 and 1 stay as they are.
    min[i] = max[i] = (min[i] + max[i]) / 2;
    _rect->SetAnchors(min, max);
    _rect->SetSizeAlong(axis, size);
}

// In a row or column it grows only along that line, elsewhere in both directions. The direction is
// read from the direct parent now, so a later change of the parent's layout isn't noticed.
void Node::SetGrowing(float share) const {
    const auto* const line =
        _rect->Parent() ? _rect->Parent()->GetGameObject()->GetComponent<LinearLayout>() : nullptr;
    for (const Axis axis : BothAxes) {
        if (line && line->Direction() != axis) continue;
        // A long text mustn't take the room of its neighbours.
        Element().SetSizes(axis,
                           {.Preferred = line && axis == Axis::Horizontal ? 0.f : -1.f, .Flexible = share});
    }
}

// An overlay has no gap and ignores this; a node without any group throws.
void Node::SetGap(float gap) const {
    if (auto* const grid = dynamic_cast<GridLayout*>(&Group())) grid->SetSpacing({gap, gap});
    if (auto* const line = dynamic_cast<LinearLayout*>(&Group())) line->SetSpacing(gap);
}

void Node::SetPadding(float horizontal, float vertical) const {
    Group().SetPadding({horizontal, horizontal, vertical, vertical});
}

void Node::SetContentAlignment(Axis axis, Align align) const {
    auto* const label = SceneObject().GetComponent<Label>();
    if (!label) return Group().SetAlignment(axis, align);
    // Three to a row, from the upper left.
    const int former = static_cast<int>(label->Alignment());
    // Gives 0, 1 or 2 for start, centre and end. With a former alignment of 5, the right of the
    // middle row, a horizontal start gives 3 / a vertical end gives 8.
    const int place = static_cast<int>(ShareBefore(align) * 2);
    label->SetAlignment(static_cast<TextAlignment>(axis == Axis::Horizontal ? former / 3 * 3 + place
                                                                            : place * 3 + former % 3));
}

void Node::SetPinned(Align horizontal, Align vertical, Vector2 offset) const {
    Element().SetIgnoreLayout(true);
    // Anchors count from the bottom, hence the 1 minus. End and start give {1, 1}, the upper right
    // corner. The same point serves as the pivot, so the node's own corner lies on the parent's
    // and a positive offset moves it right and up.
    const Vector2 point{ShareBefore(horizontal), 1 - ShareBefore(vertical)};
    Vector2 min = point;
    Vector2 max = point;
    Vector2 size = _rect->SizeDelta();
    for (const Axis axis : BothAxes) {
        const int i = IndexOf(axis);
        const bool stretches = (axis == Axis::Horizontal ? horizontal : vertical) == Align::Stretch;
        Ensure<ContentSizeFitter>().SetMode(axis,
                                            stretches ? FitMode::Unconstrained : FitMode::PreferredSize);
        if (stretches) std::tie(min[i], max[i], size[i]) = std::tuple(0.f, 1.f, 0.f);
    }
    _rect->SetAnchors(min, max);
    _rect->SetPivot(point);
    _rect->SetSizeDelta(size);
    _rect->SetAnchoredPosition(offset);
}

// A positive margin reaches beyond the parent, a negative one stays within it: 10 makes the node
// 20 wider and 20 higher than its parent.
void Node::SetCovering(float margin) const {
    Element().SetIgnoreLayout(true);
    _rect->FillParent();
    _rect->SetSizeDelta({2 * margin, 2 * margin});
}

void Node::SetClipping() const { Ensure<RectMask>(); }

// Walks up from the content to the nearest layout group, which alone decides. An overlay or a grid
// counts as centred, and so does a node with no group above it.
bool Node::IsCentred() const {
    for (const Transform* at = &ContentRect(); at; at = at->Parent()) {
        const auto* const group = at->GetGameObject()->GetComponent<LayoutGroup>();
        if (!group) continue;
        const auto* const line = dynamic_cast<const LinearLayout*>(group);
        if (!line || group->Alignment(Axis::Horizontal) == Align::Center) return true;
        if (line->Direction() == Axis::Horizontal) return false;
        // A column that isn't centred counts only under this name, which `InnerPopup` gives its
        // panel. Renaming the panel there changes the result here.
        return at->Name() == "Dialog";
    }
    return true;
}

}  // namespace Havrel
