/*
 * Sets up what widgets expect around them, namely services, palettes, portraits, the design
 * database and texts, and shows clones of templates on it. The ways to show something end in
 * `Show(const GameObject&)`, which clones, injects and lays out in this order. The stage is itself
 * the service provider, both for `RootServices` and for injection.
 */
#include "tests/game/ui/widgets/kit/Stage.h"

#include <gtest/gtest.h>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/components/MonoInjector.h"
#include "client-kit/localization/LocalizationManager.h"
#include "data/presentation/palettes/PaletteAsset.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/characters/RegisterPortraits.h"
#include "game/ui/widgets/theme/Palettes.h"
#include "runtime-kit/injection/RootServices.h"
#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {

Stage::Stage() {
    RootServices::Set(this);
    RegisterPalettes();
    RegisterPortraits();
    PaletteAsset::SetColorPaletteAsset(
        BundledReference<ColorPaletteAsset>("ColorPaletteAsset", "ui/global").LoadSync());
    PaletteAsset::SetMaterialPaletteAsset(
        BundledReference<MaterialPaletteAsset>("MaterialPaletteAsset", "ui/global").LoadSync());
    // `Provide` takes a pointer to a mutable service while the sample content is const, hence the
    // cast. The explicit type is the key under which it is found.
    Provide<IDatabaseService>(&const_cast<GameContent&>(SampleContent()).Design());
    // Copied once and shared by all later stages, as it is const.
    static const auto texts = std::make_shared<const Localization>(SampleContent().Texts());
    GameObject::Create("Texts")->AddComponent<LocalizationManager>()->Load(texts);
}

Stage::~Stage() {
    // Errors a test expects must be taken before this point.
    for (const std::string& error : TakeErrors())
        ADD_FAILURE() << "Logged: " << error;
}

Ref<Trackable> Stage::GetService(const std::type_info& type) {
    const auto found = _services.find(type);
    return found == _services.end() ? nullptr : found->second;
}

GameObject& Stage::Show(const GameObject& original) {
    // A template with its own canvas stands alone; anything else needs a parent and goes on the
    // page.
    GameObject* const clone = Instantiate(&original, original.GetComponent<Canvas>() ? nullptr : &Page());
    MonoInjector::InjectOnComponents(*this, *clone);
    Layout::UpdateCanvases();
    return *clone;
}

GameObject& Stage::Show(const std::function<void(const Node::Box& ui)>& build) {
    const Node::Box root = Detail::NewTemplate(typeid(Stage));
    build(root);
    Detail::ReportFaults(root.SceneObject());
    return Show(root.SceneObject());
}

RectTransform& Stage::Page() {
    // Made at the first call. `Show` doesn't come back here for it, because a screen has a canvas
    // of its own.
    if (!_page)
        _page =
            Show([](const Node::Box& ui) { ui.Screen(); }).GetTransform()->Find("SafeArea/Content")->AsRect();
    return *_page;
}

std::vector<std::string> Stage::TakeErrors() { return Log.TakeErrors(); }

}  // namespace Havrel
