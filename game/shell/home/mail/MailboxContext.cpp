/*
 * Runs the mailbox while it is open. Loading it opens the view, wires its actions, and has the
 * rows shown from the message service's model, both by the ticker and whenever the service reports
 * an update. Claims go to the service, are followed by a new fetch, and end in a reward popup,
 * after a character reveal if there are recruits. A mail's link leads either into the game, which
 * closes the mailbox first, or out to a web page.
 */
#include "game/shell/home/mail/MailboxContext.h"

#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "game/shell/home/mail/MailBoxView.h"
#include "game/shell/home/redirection/InGameRedirectionService.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/rewards/RewardPopup.h"
#include "models/mail/InGameMessage.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

MailboxContext::MailboxContext(Context& home)
    : Context(home), _messageService(GetBinding<InGameMessageService>()) {}

Routine MailboxContext::LoadContext() {
    GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger({NavigationTrigger::Mailbox});
    co_yield GoToAndRegisterView<MailBoxView>(this);
    // The view can be had from here on; until the line above is through, _view is empty, and
    // nothing that shows messages may run.
    _view = GetBinding<MailBoxView>();
    // A single claim is a list of one id and takes the same path as claiming all.
    _view->SetActions({.Claim = {this, [this](std::int64_t id) { Forget(Claim({id})); }},
                       .Action = Bind<&MailboxContext::OnActionPressed>(this),
                       .ShopNow = {this, [this] { GetBinding<ShopService>()->OpenOfferShop("Mailbox"); }},
                       .ClaimAll = Bind<&MailboxContext::OnClaimAllPressed>(this)});
    _view->UpdateShowSocial(CoppaGdprUtil::GetCoppaState() == OvrinNet::LegislationState::Overage,
                            CoppaGdprUtil::GetCoppaAndGdprDisabled());
    // Comes before the fetch, so that messages still in the model from an earlier visit show at
    // once.
    _view->KeepShowing(Bind<&MailboxContext::ShowMessages>(this));
    // Subscribed before the fetch below, so that its update cannot be missed.
    _messageService->MessagesUpdated += {this, [this] {
                                             ShowMessages();
                                             // Also what comes while he is here.
                                             _messageService->SetInGameMessagesRead();
                                         }};
    FetchMessages();
    // Covers the messages that were in the model already; those that the fetch brings are marked
    // by the handler above. The service tells the server of each message once, so the overlap does
    // no harm.
    _messageService->SetInGameMessagesRead();

    GetBinding<ITopBar>()->ShowUsual(false);
    const auto leave = [this] { GetBinding<IHomeNavigationController>()->Leave(HomeScreen::Mailbox); };
    GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = {this, leave}});
    GetBinding<GameInteractionDi2Analytics>()->SendMailboxOpenedEvent();
    co_yield Context::LoadContext();
}

void MailboxContext::OnContextDispose() {
    // Rows already on the screen keep their unread icon during the visit, though the server has
    // been told, and change only now. The view is empty if the context goes before it was reached.
    if (_view) _view->SetRead();
}

void MailboxContext::ShowMessages() const { _view->ShowMessages(_messageService->Model().Messages()); }

void MailboxContext::FetchMessages() {
    // Does not start a second fetch if one is under way; Fetch below then gives the running one.
    _messageService->FetchInGameMessages();
    // He reads those that are here meanwhile.
    if (_messageService->Model().Messages().empty())
        _view->Waiting().Await(_messageService->Fetch(), Bind<&MailboxContext::FetchMessages>(this));
}

void MailboxContext::OnClaimAllPressed() {
    // The ids are gathered at the press, from the model as it is now, since messages may have run
    // out after the button was shown.
    std::vector<std::int64_t> ids;
    for (const auto& message : _messageService->Model().Messages()) {
        if (message->IsClaimable()) ids.push_back(message->Id);
    }
    Forget(Claim(std::move(ids)));
}

Task<> MailboxContext::Claim(std::vector<std::int64_t> ids) {
    Receipt receipt = co_await _messageService->ClaimInGameMessages(std::move(ids));
    if (!receipt.IsDone()) co_return;
    // Also when the receipt turns out to be empty below: the inbox has changed, and the rows
    // should follow.
    _messageService->FetchInGameMessages();
    // The last of them has run out on the way.
    if (receipt.Deltas.empty() && receipt.Recruits.empty()) co_return;
    // The rewards are worked out now and kept in the handler, which may run long after this task
    // and its receipt have ended.
    const Handler<> showRewards(this, [this, rewards = GetBinding<Spending>()->ToRewards(receipt.Deltas)] {
        ShowRewardPopup(*GetBinding<NavigationManager>(),
                        {"IDS_MAIL_CLAIMED_TITLE", "IDS_GLOBAL_OK_BTN", rewards});
    });
    // Without recruits the popup comes right away. With them the reveal gets the popup as its
    // handler, so that the two do not cover each other.
    if (receipt.Recruits.empty()) co_return showRewards();
    GetBinding<IHomeNavigationController>()->GoToCharacterReveal(std::move(receipt.Recruits), showRewards);
}

void MailboxContext::OnActionPressed(std::int64_t id) {
    const auto mail = _messageService->Model().GetMessage(id);
    // The message may have left the model between the showing of the row and the press.
    if (!mail || mail->ButtonUrl.empty()) return;
    // A link counts as in-game by its type or by its scheme, so one with the in-game scheme stays
    // inside even if its type says otherwise.
    if (mail->UrlType != URLType::InGame && !mail->ButtonUrl.starts_with(InGameRedirectionService::Scheme))
        return OpenOutside(*mail);

    // This context is gone once the bar has been tapped.
    const auto redirection = GetBinding<InGameRedirectionService>();
    // From here on only locals may be used, which is why the redirection service was fetched
    // before.
    GetBinding<IBottomBar>()->OnBackTapped();
    redirection->Follow(mail->ButtonUrl);
}

void MailboxContext::OpenOutside(const InGameMessage& mail) {
    const auto analytics = GetBinding<GameInteractionDi2Analytics>();
    std::string url = mail.ButtonUrl;
    if (mail.UrlType == URLType::Survey) {
        // Surveys and other links are reported as different events, each before the page opens.
        analytics->SendOpenMailGoToSurveyEvent(mail);
        url += "?accountId=";
        if (mail.Kind != InGameMessageKind::NewsVideo)
            url += std::to_string(GetBinding<LoginService>()->AccountId());
    } else {
        analytics->SendOpenMailGoToUrlEvent(mail);
    }
    OpenWebPage(url);
}

}  // namespace Havrel
