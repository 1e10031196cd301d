#pragma once

#include <vector>

#include "client-kit/navigation/NavigationView.h"
#include "core/events/Event.h"
#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"
#include "engine/text/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class CampaignNodeModel;
class CampaignProgressBarGoalView;

/// The head of an open chapter: its name, and a bar of its stars with the goals along it.
class CampaignView final : public NavigationView {
public:
    static void Build(Builder<CampaignView>& ui);

    Event<> ClaimPressed;
    Event<> BackOut;

    void Show(Ref<CampaignNodeModel> chapter);
    void SetProgress();
    void SetClaimedGoals();

    bool CacheView() const override { return false; }
    bool FullyOccludes() const override { return false; }
    void OnBackOut() override { BackOut(); }
    void OnUpdate() override;

private:
    void AddGoals();

    Wired<TextComponent> _sectorNumberTxt;
    Wired<TextComponent> _sectorName;
    Wired<ImageComponent> _icon;
    Wired<GameObject> _progressBarParent;
    Wired<RectTransform> _progressBar;
    Wired<Image> _progressBarFill;
    Wired<RectTransform> _lightSweep;
    Wired<Label> _stars;
    Wired<GameObject> _claimButton;

    Ref<CampaignNodeModel> _model;
    std::vector<Ref<CampaignProgressBarGoalView>> _goals;
    /// The highest goal that waits to be claimed, or -1.
    int _goalToClaim = -1;
    /// How far the light has run towards it, from 0. It rests for a while beyond 1.
    float _sweep = 0;
};

}  // namespace Havrel
