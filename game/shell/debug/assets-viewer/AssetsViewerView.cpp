/*
 * Shows one asset in one of three scenes, chosen by its type, and offers lists of buttons to pick
 * another. A press only raises an event with the asset's index. The owner then instantiates the
 * asset under the anchor of its type and calls DisplayAsset, which clears the last one, shows the
 * right scene and fills the action buttons. _currentType says which scene is in use, so Clear has
 * to run before SetupScene changes it.
 */
#include "game/shell/debug/assets-viewer/AssetsViewerView.h"

#include "engine/rendering/SortingGroup.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void AssetsViewerButton::Build(Builder<AssetsViewerButton>& ui) {
    ui.AsButton(Tone::Secondary, ui->_caption).Compact().OnClick(&AssetsViewerButton::OnPressed);
}

// Replaces name, caption and action together, so a pooled button keeps nothing of its former use.
// It has to be called before the button can be pressed, as OnPressed calls the action unchecked.
void AssetsViewerButton::Set(const std::string& caption, std::function<void()> action) {
    SetName(caption);
    _caption->SetText(caption);
    _action = std::move(action);
}

void AssetsViewerView::Build(Builder<AssetsViewerView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    const auto header = screen.Row();
    header.IconButton("Previous", "chevron-left").OnClick(&AssetsViewerView::Next, -1);
    ui->_assetName = header.Paragraph().Named("AssetName").Grow();
    header.IconButton("Next", "chevron-right").OnClick(&AssetsViewerView::Next, 1);

    const auto stage = screen.Area("Stage").Grow();
    stage.TouchArea("Model").OnClick(&AssetsViewerView::PlayHitAnimation);
    ui->_noActions = screen.Note().Named("NoActions");
    ui->_actions.Parent = screen.Grid(2, "Actions");
    const auto footer = screen.Grid(2);
    footer.PrimaryButton("Assets", "Assets").OnClick(&AssetsViewerView::ToggleAssets);
    footer.DangerButton("Close", "Close").OnClick(&AssetsViewerView::CloseButtonPressed);

    struct Kind {
        const char* Name;
        /// Of a unit of the world, on the canvas.
        float Scale;
        // On the canvas, the anchor's shift from the middle of its scene: characters hang 350
        // lower.
        float Height;
    };
    // In the order of AssetsViewerType, whose values index _scenes: "Effects" is second because
    // PowerMove is 1. A new type needs a row here and a larger array.
    constexpr Kind Kinds[] = {{"Characters", 300, -350}, {"Effects", 120, 0}, {"Backgrounds", 80, 0}};
    for (std::size_t index = 0; const Kind& kind : Kinds) {
        const auto scene = stage.Object(kind.Name).Hidden();
        const auto anchor = scene.Object("Anchor");
        // Puppets are sorted behind all screens.
        const auto sorting = anchor.With<SortingGroup>();
        sorting->Sorting = SortingLayer::Ui;
        sorting->SortingOrder = 1;
        anchor->SetLocalPosition({0, kind.Height, 0});
        anchor->SetLocalScale(Vector3::One() * kind.Scale);
        ui->_scenes[index].Scene = scene;
        ui->_scenes[index++].Anchor = anchor;
    }
    // Covers the stage and starts hidden; ToggleAssets swaps it with the current scene.
    const auto lists = stage.Panel("Lists").Cover().Hidden();
    ui->_assetsPanel = lists;
    const auto list = lists.ScrollList();
    for (std::size_t index = 0; const Kind& kind : Kinds) {
        list.Heading(kind.Name);
        ui->_scenes[index++].Buttons.Parent = list.Grid(2);
    }
}

Routine AssetsViewerView::OnEnterView() {
    SetupScene(AssetsViewerType::Character);
    return NavigationView::OnEnterView();
}

// The asset is destroyed, but the buttons in the lists stay for the next showing.
Routine AssetsViewerView::OnLeaveView() {
    Clear();
    _assetName->SetText({});
    return NavigationView::OnLeaveView();
}

// Doesn't hide the scene that was shown before; that is up to Clear.
void AssetsViewerView::SetupScene(AssetsViewerType type) {
    _currentType = type;
    Activate(SceneOf(type).Scene);
}

void AssetsViewerView::CreateAssetButton(const AssetsViewerObject& object) {
    // The owner can go through its whole list at each showing without doubling the buttons.
    if (_isPopulated) return;
    // Captures a copy of the index, so the button doesn't depend on the object's lifetime.
    _scenes[static_cast<std::size_t>(object.AssetType())].Buttons.Get().Set(
        object.Name, [this, index = object.Index] { DisplayButtonPressed(index); });
}

// From here on the view destroys the instance at the next Clear, so an object has to be
// instantiated anew before it is shown again.
void AssetsViewerView::DisplayAsset(const AssetsViewerObject& object) {
    Clear();
    SetupScene(object.AssetType());
    _assetName->SetText(object.Name +
                        (_currentType == AssetsViewerType::Character ? "\n(Tap model to hit)" : ""));
    _currentAsset = object.AssetInstance;

    const auto* const powerMove = dynamic_cast<const AssetsViewerPowerMove*>(&object);
    if (!powerMove) return;
    // Each action is copied into its button, which outlives this loop.
    for (const auto& action : powerMove->ActionButtons)
        _actions.Get().Set(action.Name,
                           [this, action] { PlayVfxButtonPressed(action.VfxIndex, action.FromPlayer); });
    if (powerMove->ActionButtons.empty()) _noActions->SetText("No Vfx animation to play");
}

void AssetsViewerView::Clear() {
    Destroy(std::exchange(_currentAsset, nullptr));
    // Still the scene of the asset that goes, whatever type comes next.
    Activate(SceneOf(_currentType).Scene, false);
    Activate(_assetsPanel, false);
    _actions.Clear();
    _noActions->SetText({});
}

void AssetsViewerView::ToggleAssets() {
    const bool showsLists = !_assetsPanel->IsActiveSelf();
    Activate(_assetsPanel, showsLists);
    Activate(SceneOf(_currentType).Scene, !showsLists);
}

void AssetsViewerView::Next(int next) {
    // How a step becomes an index, and what happens at the ends of the list, is the owner's
    // choice. The result takes the same path as a press in the lists.
    if (NextPressed) DisplayButtonPressed(NextPressed(next));
}

void AssetsViewerView::PlayHitAnimation() {
    if (_currentType != AssetsViewerType::Character || !_currentAsset) return;
    // A model can have several animators. Those without a controller are passed over, and the rest
    // all get the trigger.
    for (Animator* const animator : _currentAsset->GetComponentsInChildren<Animator>()) {
        if (animator->Controller()) animator->SetTrigger("toHit");
    }
}

}  // namespace Havrel
