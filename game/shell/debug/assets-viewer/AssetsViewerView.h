#pragma once

#include <array>
#include <functional>

#include "client-kit/navigation/NavigationView.h"
#include "game/shell/debug/assets-viewer/AssetsViewerObject.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Ostrel {
class Label;
}

namespace Havrel {

/// A button that its owner labels and gives an action.
class AssetsViewerButton final : public Component {
public:
    static void Build(Builder<AssetsViewerButton>& ui);

    void Set(const std::string& caption, std::function<void()> action);

private:
    void OnPressed() { _action(); }

    Wired<Label> _caption;
    std::function<void()> _action;
};

/// Shows one asset at a time. Its owner lists the assets, loads the one that is asked for, and plays effects.
class AssetsViewerView final : public NavigationView {
public:
    static void Build(Builder<AssetsViewerView>& ui);

    Event<> CloseButtonPressed;
    Event<int> DisplayButtonPressed;
    /// With the effect's index, and whether it comes from the player's side.
    Event<int, bool> PlayVfxButtonPressed;
    /// From a step to the index of the asset to show.
    std::function<int(int step)> NextPressed;

    Transform* GetAnchor(AssetsViewerType type) const { return SceneOf(type).Anchor.Get(); }
    Transform* BattleAnchor() const { return SceneOf(AssetsViewerType::PowerMove).Scene->GetTransform(); }

    /// Until the view is marked as populated: it is kept from one showing to the next.
    void CreateAssetButton(const AssetsViewerObject& object);
    void MarkAsPopulated() noexcept { _isPopulated = true; }
    /// One that has been instantiated.
    void DisplayAsset(const AssetsViewerObject& object);
    void Clear();

    Routine OnEnterView() override;
    Routine OnLeaveView() override;

private:
    struct AssetViewerScene {
        Wired<GameObject> Scene;
        Wired<Transform> Anchor;
        ChildPool<AssetsViewerButton> Buttons;
    };

    const AssetViewerScene& SceneOf(AssetsViewerType type) const {
        return _scenes[static_cast<std::size_t>(type)];
    }
    void SetupScene(AssetsViewerType type);
    void Next(int next);
    void ToggleAssets();
    void PlayHitAnimation();

    std::array<AssetViewerScene, 3> _scenes;
    Wired<GameObject> _assetsPanel;
    Wired<Label> _assetName;
    ChildPool<AssetsViewerButton> _actions;
    Wired<Label> _noActions;

    AssetsViewerType _currentType = AssetsViewerType::Character;
    Ref<GameObject> _currentAsset;
    bool _isPopulated = false;
};

}  // namespace Havrel
