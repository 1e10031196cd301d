/*
 * Lays out the mail screen and keeps its rows in step with a list of messages. ShowMessages is
 * meant to be run again and again: rows are kept in _items by message id, so a row is built once,
 * then just refreshed, and is destroyed when its id is no longer in the list. Presses in a row
 * come back here with the row's id and go out through the actions, which have to be set before
 * anybody can press.
 */
#include "game/shell/home/mail/MailBoxView.h"

#include "engine/objects/Instantiate.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/mail/InGameMessage.h"

namespace Havrel {

void MailBoxView::Build(Builder<MailBoxView>& ui) {
    ui->_ticker = ui;
    const auto screen = ui.ScreenBetweenBars();
    screen.Ribbon().Title("IDS_MAIL_TITLE");
    ui->_waiting = screen.Add<AwaitedContent>().Grow();
    const auto list = screen.ScrollList();
    ui->_waiting->Content = list;
    ui->_mailItemsAnchor = list.Content();

    const auto empty = list.Content().Column("NoMail").Pad(Space::Large, 240).Gap(Space::Medium).Centered();
    empty.Icon("email-open", IconSize::Large).Tint(Theme::Dimmed);
    empty.Paragraph("IDS_MAIL_EMPTY_DESC");
    ui->_noMailMessage = empty;

    ui->_claimAllButton =
        screen.PrimaryButton("ClaimAll", "IDS_MAIL_CLAIM_ALL_BTN").OnClick(&MailBoxView::OnClaimAllPressed);
    ui->_socialFooter = screen.Add<SocialFooter>();
}

void MailBoxView::ShowMessages(const std::vector<std::shared_ptr<InGameMessage>>& messages) {
    // Runs before the rows are filled in, and destroys the row's object along with its entry, as
    // dropping the entry alone would leave the mail on the screen.
    std::erase_if(_items, [&](const auto& item) {
        const bool isGone = std::ranges::count(messages, item.first, &InGameMessage::Id) == 0;
        if (isGone) Destroy(item.second->GetGameObject());
        return isGone;
    });
    for (const auto& message : messages) {
        // A new id gets an empty entry here, which is how the next line knows that its row is
        // still to be built.
        Ref<MailItemView>& row = _items[message->Id];
        if (!row) {
            row = Instantiate(TemplateOf<MailItemView>(), _mailItemsAnchor.Get());
            row->Setup(*this, *message);
        }
        row->UpdateTimes(*message);
        // Each row goes to the end in turn, which leaves them in the order of the messages: for
        // ids 9, 4, 7 the row of 9 ends up first and that of 7 last, wherever they stood before.
        row->GetTransform()->SetAsLastSibling();
    }
    _noMailMessage->SetActive(messages.empty());
    _claimAllButton->SetActive(std::ranges::any_of(messages, &InGameMessage::IsClaimable));
}

void MailBoxView::SetRead() const {
    for (const auto& [id, row] : _items)
        row->SetRead();
}

void MailBoxView::OnVideoPlayPressed(std::int64_t id) const {
    for (const auto& [otherId, row] : _items) {
        if (otherId != id) row->ForcePauseVideo();
    }
}

void MailBoxView::UpdateShowSocial(bool isShown, bool showsAllPages) const {
    Activate(_socialFooter, isShown);
    _socialFooter->ShowPages(showsAllPages);
}

void MailBoxView::Inject(IServiceProvider& services) { Fill(services, _bottomBar); }

void MailBoxView::OnBackOut() { _bottomBar->OnBackTapped(); }

}  // namespace Havrel
