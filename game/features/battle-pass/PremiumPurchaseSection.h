#pragma once

#include <string>

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/battle-pass/BattlePassStanding.h"

namespace Havrel {

/// The two passes side by side, over the screen of the season, which binds its button "Close".
class PremiumPurchaseSection final : public Component {
public:
    static void Build(Builder<PremiumPurchaseSection>& ui);

    /// The first handler gets the button's name and whether it is the premium pass, the second a reward's
    /// name.
    void Show(const BattlePassStanding& standing, Handler<std::string, bool> buy,
              const Handler<std::string>& rewardPressed);

private:
    struct Offer {
        Wired<TextComponent> ValueMultiplier;
        Wired<RewardTiles> Rewards;
        Wired<Button> BuyButton;
        Wired<TextComponent> PurchaseButtonText;
    };

    void OnBuyPressed(bool isPremium) { _buy((isPremium ? _premium : _basic).BuyButton->Name(), isPremium); }

    Wired<CdnImage> _background;
    Wired<TextComponent> _sectionTitleText;
    Wired<TextComponent> _premiumUnlockTierText;
    Offer _basic;
    Offer _premium;
    NotCloned<Handler<std::string, bool>> _buy;
};

}  // namespace Havrel
