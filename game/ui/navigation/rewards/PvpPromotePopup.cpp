/*
 * Opens two popups that only tell the player something. The arena one has its own template: the
 * handler's type goes to ShowPopup, and its Fill calls Show, which loads the picture into the
 * image that Build has wired. The guild shop one needs no template, and borrows the shared confirm
 * modal with texts that are localized before the call.
 */
#include "game/ui/navigation/rewards/PvpPromotePopup.h"

#include "data/localization/LocalizationUtil.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

class PvpPromotePopupHandler final : public QuestionPopupHandler<PvpPromotePopupView> {
    bool CanBackOut() const override { return true; }
    void Fill(PvpPromotePopupView& view) override { view.Show(); }
};

}  // namespace

void PvpPromotePopupView::Build(Builder<PvpPromotePopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_PVP_PROMOTE_TITLE");
    ui->_image = dialog.Picture("building arena color=#E8384F").Height(480);
    dialog.Paragraph("IDS_PVP_PROMOTE_DESC");
    // The only button. The handler above doesn't override OnAnswered, so the 0 leads to nothing of
    // its own.
    dialog.PrimaryButton("Ok", "IDS_GLOBAL_OK_BTN").OnClick(&QuestionPopupView::Answer, 0);
}

void PvpPromotePopupView::Show() const {
    _image->Load(ImageCdnLink, "Failed to load pvp promote image with cdn link : [{}");
}

void ShowPvpPromotePopup(NavigationManager& navigation, Ref<IServiceProvider> injector) {
    navigation.ShowPopup<PvpPromotePopupHandler>(std::move(injector));
}

void ShowGuildShopPromotePopup(NavigationManager& navigation) {
    ShowConfirmModal(navigation,
                     {.Title = LocalizationUtil::Localize("[RAIDS COMING SOON TITLE]"),
                      .Description = LocalizationUtil::Localize("[RAIDS COMING SOON DESCRIPTION]"),
                      .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")});
}

}  // namespace Havrel
