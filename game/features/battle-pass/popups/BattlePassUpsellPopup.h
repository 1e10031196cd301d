#pragma once

#include <string>

#include "core/events/Handler.h"
#include "engine/art/subjects/Hero.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/battle-pass/BattlePassUtil.h"

namespace Havrel {

enum class UpsellPass { Hero, Villain, Premium };

struct BattlePassUpsellPayload {
    UpsellPass Pass = UpsellPass::Premium;
    BattlePassUtil::SeasonTime TimeLeft;
    std::string PassCostString;
    int PremiumTierSkips = 0;
    /// Only the offer of the premium pass has a picture.
    std::string UpSellImageCdnLink;

    Handler<> BuyPassAction;
    /// Beside the hero's or the villain's pass.
    Handler<> BuyPremiumPassAction;
    Handler<> ShopInfoPopupAction;
};

/// Offers a pass, with the time that is left of the season.
class BattlePassUpsellPopupView final : public QuestionPopupView {
public:
    enum Choice { BuyPass, BuyPremiumPass, Info };

    static void Build(Builder<BattlePassUpsellPopupView>& ui);

    void Show(const BattlePassUpsellPayload& payload) const;

private:
    Wired<TextComponent> _title;
    Wired<CdnImage> _image;
    Wired<TimerComponent> _timer;
    Wired<TextComponent> _premiumPerkDescription;
    Wired<TextComponent> _passButtonText;
    Wired<GameObject> _premiumButton;
};

/// Either button to buy closes it.
class BattlePassUpsellPopupHandler final : public QuestionPopupHandler<BattlePassUpsellPopupView> {
public:
    explicit BattlePassUpsellPopupHandler(BattlePassUpsellPayload payload) : _payload(std::move(payload)) {}

    bool CanBackOut() const override { return true; }

private:
    void Fill(BattlePassUpsellPopupView& view) override { view.Show(_payload); }
    void OnButton(int answer) override;
    void OnAnswered(int answer) override;

    const BattlePassUpsellPayload _payload;
};

}  // namespace Havrel
