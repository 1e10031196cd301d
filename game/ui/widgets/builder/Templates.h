#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/loop/LoopLocal.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace Detail {

Node::Box NewTemplate(const std::type_info& type);
/// Logs an error for each `Wired` that is wrong.
void ReportFaults(const GameObject& built);

template <class T>
struct KeptTemplate {
    Ref<T> Built;
};

}  // namespace Detail

/// Builds a template anew, named after its class.
template <class T>
T* BuildTemplate() {
    const Builder<T> root = Detail::NewTemplate(typeid(T)).With<T>();
    Detail::ReportFaults(root.SceneObject());
    return &root.Self();
}

/// The one template of a row or widget, for `Instantiate`. It is kept in a plain `Ref`.
template <class T>
T* TemplateOf() {
    Ref<T>& built = LoopLocal<Detail::KeptTemplate<T>>().Built;
    if (!built) built = BuildTemplate<T>();
    return built.Get();
}

/// A template that is loaded from a bundle by its name.
struct TemplateRow {
    std::string_view Bundle;
    std::string_view AssetName;
    GameObject* (*Build)();
};

template <class T>
GameObject* Built() {
    return BuildTemplate<T>()->GetGameObject();
}

/// Each module has a function that lists its rows, such as `{"views/shop", "ShopView", Built<ShopView>}`.
/// Start-up registers them, and the module's tests show them in the gallery.
void RegisterTemplates(std::span<const TemplateRow> rows);

}  // namespace Havrel
