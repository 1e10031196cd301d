#pragma once

#include <concepts>
#include <type_traits>

#include "core/errors/TypeName.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ShortForms.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Wired.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/LayoutElement.h"
#include "game/ui/widgets/builder/Caption.h"
#include "game/ui/widgets/builder/Node.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

namespace Detail {

template <class T>
T* TargetOf(const Ref<T>&);
template <class Link>
using LinkTarget = std::remove_pointer_t<decltype(TargetOf(std::declval<Link>()))>;

template <class Owner>
Owner* BuiltBy(void (*build)(Builder<Owner>&));

}  // namespace Detail

/// A node of a template together with one of its components. It is a handle: copies mean the same node. The
/// functions here change the node itself and return it, so that they can be chained.
template <class T>
class Builder : public Node {
public:
    explicit Builder(T& component) noexcept : Node(*component.GetRectTransform()), _component(&component) {}
    Builder(const Node& node, T& component) noexcept : Node(node), _component(&component) {}

    T& Self() const noexcept { return *_component; }
    T* operator->() const noexcept { return _component; }

    /// The node's object, rectangle or component of that type. Graphics and controls are also looked for
    /// below it; anything else that it lacks is added, such as a `TextComponent` to a label.
    template <class U>
    U* Get() const;
    /// So a node can be assigned to any `Wired` or `Linked`.
    template <class Link, class U = Detail::LinkTarget<Link>>
    requires std::derived_from<Link, Linked<U>>
    operator Link() const { return Link(Get<U>()); }

    /// For a derived class, whose base has a `Build` of its own.
    template <class Base>
    void BuildBase() const {
        Builder<Base> base(*this, Self());
        Base::Build(base);
    }

    // ---- What the node is. For the roots of widgets and rows.

    Builder AsRow() const { return MakeLine(Axis::Horizontal), *this; }
    Builder AsColumn() const { return MakeLine(Axis::Vertical), *this; }
    Builder AsOverlay() const { return MakeOverlay(Align::Center), *this; }
    /// With 0 columns it is a flow.
    Builder AsGrid(int columns) const { return MakeGrid(columns), *this; }
    Builder AsText(TextRole role, std::string_view text = {}) const { return MakeText(role, text), *this; }
    Builder AsButton(Tone tone, const Caption& caption) const { return MakeButton(tone, caption), *this; }
    /// Of a class derived from `ScrollView`, if the node has one.
    Builder AsScrollView(Axis direction) const { return MakeScrollView(direction), *this; }
    /// Also gives a row, column or overlay the padding that suits the surface.
    Builder On(Surface surface) const { return MakeSurface(surface), *this; }
    /// Makes all of it a button.
    Builder Pressable() const { return MakePressable(), *this; }

    // ---- Size and place

    Builder Width(float width) const { return SetSide(Axis::Horizontal, width), *this; }
    Builder Height(float height) const { return SetSide(Axis::Vertical, height), *this; }
    Builder Size(float width, float height) const { return Width(width).Height(height); }
    Builder Size(float side) const { return Size(side, side); }
    Builder MinWidth(float width) const { return Element().SetMin(Axis::Horizontal, width), *this; }
    Builder MinHeight(float height) const { return Element().SetMin(Axis::Vertical, height), *this; }
    /// Takes a share of the room that is left in its row or column, or all of its overlay.
    Builder Grow(float share = 1) const { return SetGrowing(share), *this; }
    /// A smaller button, for rows and cards.
    Builder Compact() const { return MakeCompact(), *this; }

    /// Its own place across a row or column, or within an overlay.
    Builder AlignX(Align align) const { return Element().SetAlignment(Axis::Horizontal, align), *this; }
    Builder AlignY(Align align) const { return Element().SetAlignment(Axis::Vertical, align), *this; }
    /// Takes it out of the layout, onto an edge or corner of its parent. The offset's Y points up.
    Builder Pin(Align x, Align y, Vector2 offset = {}) const { return SetPinned(x, y, offset), *this; }
    /// Takes it out of the layout, to cover its parent and that much more.
    Builder Cover(float margin = 0) const { return SetCovering(margin), *this; }

    // ---- Its content

    Builder Gap(float gap) const { return SetGap(gap), *this; }
    Builder Pad(float all) const { return Pad(all, all); }
    Builder Pad(float horizontal, float vertical) const { return SetPadding(horizontal, vertical), *this; }
    /// Where its children go, or its text. Stretched along a row or column, all children are the same size.
    Builder ContentX(Align align) const { return SetContentAlignment(Axis::Horizontal, align), *this; }
    Builder ContentY(Align align) const { return SetContentAlignment(Axis::Vertical, align), *this; }
    Builder Centered() const { return ContentX(Align::Center).ContentY(Align::Center); }
    /// Cuts off what sticks out.
    Builder Clipped() const { return SetClipping(), *this; }

    // ---- Look and state

    Builder Named(std::string name) const { return SceneObject().SetName(std::move(name)), *this; }
    Builder Hidden() const { return SceneObject().SetActive(false), *this; }
    Builder Tint(Color color) const { return Get<Graphic>()->SetColor(color), *this; }
    /// For the few texts that no role suits.
    Builder FontSize(float size) const { return Theme::Resize(*Get<Label>(), size), *this; }
    /// Gives the label or image that is there already its text or sprite.
    Builder Says(std::string_view text) const { return SetSourceText(text), *this; }
    Builder Shows(std::string_view sprite) const {
        return Get<Image>()->SetSprite(Theme::IconSprite(sprite)), *this;
    }
    /// For what another player has written: tags are shown as they are.
    Builder Literal() const { return Get<Label>()->SetRichText(false), *this; }

    /// Gives it an `Animator`: `Animate(Switch("Normal", Look("Claimed").Alpha(icon, {0.4f})))`.
    Builder Animate(std::shared_ptr<const AnimatorController> controller) const {
        return Ensure<Animator>().SetController(std::move(controller)), *this;
    }
    /// Gives its `ClipPlayer` a clip that code plays by its name.
    Builder Clip(ClipPlayer::Clip clip) const { return Ensure<ClipPlayer>().Add(std::move(clip)), *this; }
    /// A clip that plays whenever it is activated: `Plays(Fade(0.2f).Then(&View::OnShown))`.
    Builder Plays(ClipPlayer::Clip clip) const;

    // ---- Bound calls, of the nearest component of that class on or above the node. A click makes it a
    // button.

    template <class Function, class Receiver, class... Fixed>
    Builder OnClick(Function Receiver::*function, Fixed... fixed) const {
        if (!SceneObject().template GetComponent<Button>()) MakePressable();
        return Bind(Get<Button>()->Clicked, function, std::move(fixed)...);
    }
    template <class Function, class Receiver, class... Fixed>
    Builder OnChange(Function Receiver::*function, Fixed... fixed) const {
        return Bind(Self().ValueChanged, function, std::move(fixed)...);
    }
    template <class... Args, class Function, class Receiver, class... Fixed>
    Builder Bind(ControlEvent<Args...>& event, Function Receiver::*function, Fixed... fixed) const {
        Receiver* const receiver = SceneObject().template GetComponentInParent<Receiver>();
        if (!receiver) ThrowMissing(typeid(Receiver));
        event.AddBoundCall({receiver, function, std::move(fixed)...});
        return *this;
    }

private:
    T* _component;
};

template <class T>
template <class U>
U* Builder<T>::Get() const {
    if constexpr (std::same_as<U, GameObject>) {
        return &SceneObject();
    } else if constexpr (std::derived_from<T, U>) {
        return _component;
    } else if constexpr (std::derived_from<U, Graphic> || std::derived_from<U, Selectable> ||
                         !std::default_initializable<U>) {
        U* const found = SceneObject().template GetComponentInChildren<U>(true);
        if (!found) ThrowMissing(typeid(U));
        return found;
    } else {
        U* const found = SceneObject().template GetComponent<U>();
        return found ? found : &With<U>().Self();
    }
}

template <class T>
Builder<T> Builder<T>::Plays(ClipPlayer::Clip clip) const {
    ClipPlayer& player = Ensure<ClipPlayer>().Add(clip);
    player.DefaultClip = std::move(clip);
    player.PlaysOnActivation = true;
    return *this;
}

template <class T>
Builder<T> Node::With() const {
    Builder<T> built(*this, *SceneObject().AddComponent<T>());
    if constexpr (requires { Detail::BuiltBy(&T::Build); }) {
        Builder<T> root = built;
        root._wrapsChildren = true;
        root.template BuildBase<std::remove_pointer_t<decltype(Detail::BuiltBy(&T::Build))>>();
    }
    return built;
}

template <class T>
Builder<T> Node::Add(std::string name) const {
    return NewElement(name.empty() ? ShortTypeName(typeid(T)) : std::move(name)).template With<T>();
}

}  // namespace Havrel
