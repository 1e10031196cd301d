/*
 * Declares the dialog in which the player picks one side of a choice node. Its owner subscribes to
 * FactionSelected and calls Initialize once the view is open; the view itself neither starts a
 * mission nor changes the node.
 */
#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "client-kit/navigation/NavigationView.h"
#include "core/events/Event.h"
#include "data/MissionDifficulty.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/campaign/scanner/ChoicePanel.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class ChoiceNodeModel;
class IBottomBar;

/// Tells what the scanner has found, and offers its two sides. It is made anew for each opening.
class ChoiceNodeView final : public NavigationView, public IInjectableComponent {
public:
    static void Build(Builder<ChoiceNodeView>& ui);

    // Carries the faction the pressed panel was initialized with, which need not be the one its
    // side was built for.
    Event<PseudoEnums::Faction> FactionSelected;

    void Initialize(const ChoiceNodeModel& model, MissionDifficulty difficulty);

    void Inject(IServiceProvider& services) override;
    // Without caching, subscriptions made at one opening don't pile up on the next.
    bool CacheView() const override { return false; }
    bool FullyOccludes() const override { return false; }
    void OnCreated() override;
    void OnBackOut() override;

private:
    Routine DoShowRewards() const;
    void SetupForChoiceSelect(const ChoiceNodeModel& model, MissionDifficulty difficulty) const;
    void OnTitleDisplayed() const { _titleRarityVfx->SetActive(true); }
    void OnChoiceSelected(PseudoEnums::Faction faction) { FactionSelected(faction); }

    // Filled by Inject, and needed by the time OnBackOut runs.
    Ref<IBottomBar> _bottomBar;
    Wired<GameObject> _titleRarityVfx;
    Wired<TextComponent> _missionTextName;
    Wired<TextComponent> _missionDescription;
    Wired<ChoicePanel> _heroChoicePanel;
    Wired<ChoicePanel> _villainChoicePanel;
};

}  // namespace Havrel
