/*
 * Shows a popup with a title, a guild's crest and its name. ShowGuildWelcomePopup moves the data
 * into a handler, which fills the view from it and runs the close action once the popup closes.
 */
#include "game/features/guild/screen/GuildWelcomePopup.h"

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

class GuildWelcomePopupHandler final : public QuestionPopupHandler<GuildWelcomePopupView> {
public:
    explicit GuildWelcomePopupHandler(GuildWelcome welcome) : _welcome(std::move(welcome)) {}

    bool CanBackOut() const override { return true; }
    void OnClose() override { _welcome.CloseAction(); }

private:
    void Fill(GuildWelcomePopupView& view) override { view.Initialize(_welcome); }

    // Kept by the handler because OnClose still needs the action after Fill has used the rest.
    const GuildWelcome _welcome;
};

}  // namespace

void GuildWelcomePopupView::Build(Builder<GuildWelcomePopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title().Named("Title");
    const auto crest = dialog.Overlay().Height(380);
    crest.Rays();
    ui->_icon = crest.Add<GuildIcon>().Size(IconSize::Huge);
    ui->_name = dialog.Heading().Named("Name").ContentX(Align::Center);
    // The handler here doesn't read the answer: what follows hangs on OnClose, so confirming and
    // backing out lead to the same action.
    dialog.PrimaryButton("Confirm", "IDS_GLOBAL_OK_BTN").OnClick(&QuestionPopupView::Answer, 0);
}

void GuildWelcomePopupView::Initialize(const GuildWelcome& welcome) const {
    _title->SetLocalizationKey(welcome.TitleKey);
    _icon->Show(welcome.IconId);
    _name->SetText(welcome.Alias.Markup());
}

void ShowGuildWelcomePopup(NavigationManager& navigation, GuildWelcome welcome) {
    navigation.ShowPopup<GuildWelcomePopupHandler>(nullptr, std::move(welcome));
}

}  // namespace Havrel
