/*
 * Opens a popup with the chances of one banner. ShowGachaOddsInfoPopup hands the banner to a
 * handler, whose Fill passes it with the database to the view's Initialize. That takes a row for
 * each rarity group and a portrait for each character from two pools, which are cleared when the
 * view is left.
 */
#include "game/features/summons/odds/GachaOddsInfoPopup.h"

#include "data/live-events/rewards/GachaEvent.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/summons/GachaOdds.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

class GachaOddsInfoPopupHandler final : public QuestionPopupHandler<GachaOddsInfoPopupView> {
public:
    explicit GachaOddsInfoPopupHandler(GachaUtil::Banner banner) : _gachaEvent(std::move(banner)) {}

    bool CanBackOut() const override { return true; }

private:
    void Fill(GachaOddsInfoPopupView& view) override {
        view.Initialize(*_gachaEvent, *RootServices::Get<IDatabaseService>());
    }

    // Held by the handler itself, since Fill needs the banner after the constructor has returned.
    const GachaUtil::Banner _gachaEvent;
};

}  // namespace

void GachaOddsInfoPopupView::Build(Builder<GachaOddsInfoPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_titleText = dialog.Title();
    ui->_rarityListItemPool.Parent = dialog.Well("Odds").Gap(Space::Small);
    ui->_portraitPool.Parent = dialog.Column("Characters").Height(640).ScrollList().Flow("Portraits");
    dialog.CloseCross().OnClick(&GachaOddsInfoPopupView::Answer, 0);
}

void GachaOddsInfoPopupView::Initialize(const GachaEvent& banner, const IDatabaseService& database) {
    _titleText->SetLocalizationKey(banner.TitleLocKey);
    // Rows and portraits keep the order in which the groups and their characters come. The
    // portraits of all groups share one list.
    for (const RarityOddsGroupInfo& group : GetGachaOdds(banner, database)) {
        _rarityListItemPool.Get().Initialize(group);
        for (const auto& [character, isFeatured] : group.Characters)
            _portraitPool.Get().Initialize(*character, isFeatured);
    }
}

// Initialize only takes items from the pools and doesn't clear them, so without this a second
// filling would add to the first.
Routine GachaOddsInfoPopupView::DoLeaveView() {
    _rarityListItemPool.Clear();
    _portraitPool.Clear();
    co_return;
}

void ShowGachaOddsInfoPopup(Context& context, GachaUtil::Banner banner) {
    context.GetBinding<NavigationManager>()->ShowPopup<GachaOddsInfoPopupHandler>(&context,
                                                                                  std::move(banner));
}

}  // namespace Havrel
