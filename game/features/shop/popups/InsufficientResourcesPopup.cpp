/*
 * Tells the player which resource is short and by how much, and offers one button that runs the
 * caller's action. ShowInsufficientResourcesPopup passes the resource, the amount and the action
 * on to the handler, which keeps them. Fill then gives the first two to the view, whose Initialize
 * writes the texts and the icon. A press on the button comes back through Answer to OnAnswered,
 * which runs the action.
 */
#include "game/features/shop/popups/InsufficientResourcesPopup.h"

#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/collections/Empty.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

class InsufficientResourcesPopupHandler final : public QuestionPopupHandler<InsufficientResourcesPopupView> {
public:
    // The handler shares ownership of the resource, so the record outlives the caller's pointer.
    // Fill dereferences it unchecked, so it must not be null.
    InsufficientResourcesPopupHandler(std::shared_ptr<const ResourceData> resource,
                                      std::int64_t missingAmount, Handler<> action)
        : _resource(std::move(resource)), _missingAmount(missingAmount), _action(std::move(action)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }

private:
    void Fill(InsufficientResourcesPopupView& view) override { view.Initialize(*_resource, _missingAmount); }
    // The number is ignored because the view has a single answer, 0. An empty action is allowed
    // and leaves nothing to run.
    void OnAnswered(int) override {
        if (_action) _action();
    }

    const std::shared_ptr<const ResourceData> _resource;
    const std::int64_t _missingAmount;
    const Handler<> _action;
};

}  // namespace

void InsufficientResourcesPopupView::Build(Builder<InsufficientResourcesPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title();
    const auto stage = dialog.Overlay("Resource").Height(IconSize::Huge);
    stage.Rays(Theme::Info);
    ui->_resourceImage = stage.Icon({}, 220);
    // This text has variables, which stay unfilled until Initialize sets them.
    ui->_message = dialog.Paragraph("IDS_UPSELL_POP_GEMS_MISSING_DESC").Named("Message").Centered();
    dialog.PrimaryButton("Buy", "IDS_UPSELL_POP_GEMS_BTN")
        .OnClick(&InsufficientResourcesPopupView::Answer, 0);
    dialog.CloseCross().OnClick(&InsufficientResourcesPopupView::OnBackOut);
}

void InsufficientResourcesPopupView::Initialize(const ResourceData& resource,
                                                std::int64_t missingAmount) const {
    const std::string name = LocalizationUtil::Localize(OrEmpty(resource.LocalizationKey));
    // The title takes the name through a plain {0}, replaced by hand before the text is set. The
    // message below uses named variables instead.
    _title->SetText(
        ReplaceAll(LocalizationUtil::Localize("IDS_UPSELL_POP_RESOURCE_MORE_TITLE"), "{0}", name));
    // The message's key was fixed in Build, so only its variables change here. Both go in before
    // the text is updated, so that it is built from the new name and the new amount.
    _message->SetVariable("ResourceType", name);
    _message->SetVariable("NumValue", missingAmount);
    _message->UpdateLocalizedText();
    _resourceImage->ShowWithImage(SpriteBundledRef(resource.IconSprite));
}

void ShowInsufficientResourcesPopup(NavigationManager& navigation,
                                    std::shared_ptr<const ResourceData> resource, std::int64_t missingAmount,
                                    Handler<> action) {
    navigation.ShowPopup<InsufficientResourcesPopupHandler>(nullptr, std::move(resource), missingAmount,
                                                            std::move(action));
}

}  // namespace Havrel
