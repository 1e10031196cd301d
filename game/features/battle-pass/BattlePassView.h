/*
 * Declares the screen of the battle pass, which shows a standing and decides nothing about claims
 * or purchases itself. Build assigns the wired widgets, Inject the services, and SetActions the
 * handlers of the controller; all three have to be done before Initialize. Afterwards the
 * controller sends new standings through Update, and presses travel back through Actions.
 */
#pragma once

#include <string>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/database/IDatabaseService.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/features/battle-pass/PremiumPurchaseSection.h"
#include "game/features/battle-pass/tiers/BattlePassTiersPanel.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/animation/AnimationStateController.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/battle-pass/BattlePassStanding.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

// PremiumAnim is a passing state that leads on to Premium when its clip ends. The others last
// until the next update.
enum class BattlePassViewState { Trial, Normal, PremiumAnim, Premium };

/// The season with its spotlight, the track of tiers, and the offer of the pass.
class BattlePassView final : public TrackedView, public IInjectableComponent {
public:
    struct Actions {
        /// With the tier's index, and for the second its tile.
        Handler<int> ClaimButtonPressed;
        Handler<int, Ref<RectTransform>> InspectTierButtonPressed;
        /// With the button's name, and whether it is the premium pass.
        Handler<std::string, bool> BuyBattlePassButtonPressed;
        Handler<> QuestPressed;
        Handler<> SpotlightRedirect;
        Handler<> InfoPressed;
        // Called once the purchase section is open; the controller starts tracking the offer here.
        Handler<> PremiumBattlePassPressed;
        /// With the name of what was pressed.
        Handler<std::string> PremiumBattlePassClosed;
        Handler<std::string> RewardPressed;
        // The controller also uses this to notice that a popup of rewards was closed without a
        // report.
        Handler<> ViewGainedFocus;
    };

    static void Build(Builder<BattlePassView>& ui);

    void SetActions(Actions actions) { _actions = std::move(actions); }

    /// The points that have been gained since it last showed any come in tier by tier.
    void Initialize(const BattlePassStanding& standing);
    /// At once. Another season begins anew.
    void Update(const BattlePassStanding& standing, bool premiumAnimate);

    // SetUpSpotlight reads the database and the premium section the bottom bar, so neither may be
    // used before this.
    void Inject(IServiceProvider& services) override { Fill(services, _bottomBar, _database); }
    Routine OnGainFocus() override;
    // Takes the same way as the button on the bar, so whichever back action is set there decides:
    // with the premium section open, that section closes first.
    void OnBackOut() override { _bottomBar->OnBackTapped(); }

private:
    void UpdateTopPart(bool premiumAnimate);
    void SetUpHeader() const;
    void SetUpSpotlight() const;
    void SetUpPremiumPass() const;
    void SetUpLayout(bool premiumAnimate);
    void OnAnimationEnd();

    void OnOpenPremiumButtonPressed();
    void ClosePremiumSection();
    // Goes through the bar, whose back action is ClosePremiumSection while the section is open.
    // Calling that directly would leave its state on the bar.
    void OnClosePremiumSectionPressed() { _bottomBar->OnBackTapped(); }
    void PlayCelebrationSequence();

    void OnQuestPressed() { _actions.QuestPressed(); }
    void OnSpotlightPressed() { _actions.SpotlightRedirect(); }
    void OnInfoPressed() { _actions.InfoPressed(); }

    Wired<CdnImage> _seasonBackground;
    Wired<TextComponent> _seasonNumberText;
    Wired<TextComponent> _battlePassName;
    Wired<TimerComponent> _timer;
    Wired<GameObject> _questButton;

    Wired<GameObject> _spotlight;
    Wired<TextComponent> _characterSpotlightNameText;
    Wired<StarTierComponent> _spotlightStars;
    Wired<GameObject> _spotlightUnlockSection;
    Wired<TextComponent> _spotlightUnlockTierText;

    Wired<BattlePassTiersPanel> _tiersPanel;

    // Hidden once the premium pass is bought.
    Wired<GameObject> _premiumPassSection;
    Wired<GameObject> _premiumBadge;
    Wired<TextComponent> _premiumPerkDescription;
    Wired<TextComponent> _footerPremiumValueMultiplier;
    Wired<PremiumPurchaseSection> _premiumPurchaseSection;
    // Build fills in its clips and the state that follows each.
    AnimationStateController<BattlePassViewState> _layoutStateController;

    Ref<IBottomBar> _bottomBar;
    Ref<IDatabaseService> _database;
    NotCloned<Actions> _actions;
    // A copy of what was shown last, so that later presses can read it. Its season is null until
    // the first Initialize.
    BattlePassStanding _standing;
};

}  // namespace Havrel
