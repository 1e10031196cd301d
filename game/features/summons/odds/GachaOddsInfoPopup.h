/*
 * Declares the view of the odds popup and the function that opens it, so that a caller needs no
 * more than a context and a banner.
 */
#pragma once

#include "game/features/summons/odds/GachaOddsRarityListItem.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/portraits/GachaPortraits.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

/// The chances of a banner, and all that it may yield.
class GachaOddsInfoPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<GachaOddsInfoPopupView>& ui);

    void Initialize(const GachaEvent& banner, const IDatabaseService& database);

private:
    Routine DoLeaveView() override;

    Wired<TextComponent> _titleText;
    ChildPool<GachaOddsRarityListItem> _rarityListItemPool;
    ChildPool<CharacterPortraitGachaOdds> _portraitPool;
};

// Takes the banner by value and moves it on into the popup's handler.
void ShowGachaOddsInfoPopup(Context& context, GachaUtil::Banner banner);

}  // namespace Havrel
