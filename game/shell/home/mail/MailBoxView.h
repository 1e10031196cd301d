#pragma once

#include <map>

#include "client-kit/components/IInjectableComponent.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/shell/home/mail/MailItemView.h"
#include "game/shell/home/mail/SocialFooter.h"
#include "game/ui/widgets/lists/AwaitedContent.h"
#include "game/ui/widgets/timers/Ticker.h"

namespace Havrel {

class IBottomBar;

/// The list of mails. A row belongs to one message for as long as that is in the inbox, so nothing of one
/// message ever shows on another.
class MailBoxView final : public TrackedView, public IInjectableComponent {
public:
    struct Actions {
        // With the id of the message
        Handler<std::int64_t> Claim;
        Handler<std::int64_t> Action;
        Handler<> ShopNow;
        Handler<> ClaimAll;
    };

    static void Build(Builder<MailBoxView>& ui);

    void SetActions(Actions actions) { _actions = std::move(actions); }
    /// Has them shown now, and each second: they run out.
    void KeepShowing(Handler<> showMessages) { _ticker->Run(std::move(showMessages)); }
    /// The newest first.
    void ShowMessages(const std::vector<std::shared_ptr<InGameMessage>>& messages);
    AwaitedContent& Waiting() const { return *_waiting; }
    /// The player has seen those that are here.
    void SetRead() const;
    void UpdateShowSocial(bool isShown, bool showsAllPages) const;

    void Inject(IServiceProvider& services) override;
    void OnBackOut() override;

    // For the rows
    void OnClaimPressed(std::int64_t id) { _actions.Claim(id); }
    void OnActionPressed(std::int64_t id) { _actions.Action(id); }
    void OnShopNowPressed() { _actions.ShopNow(); }
    /// One video plays at a time.
    void OnVideoPlayPressed(std::int64_t id) const;

private:
    void OnClaimAllPressed() { _actions.ClaimAll(); }

    Wired<Ticker> _ticker;
    Wired<AwaitedContent> _waiting;
    Wired<RectTransform> _mailItemsAnchor;
    Wired<GameObject> _noMailMessage;
    Wired<GameObject> _claimAllButton;
    Wired<SocialFooter> _socialFooter;
    Ref<IBottomBar> _bottomBar;
    NotCloned<Actions> _actions;
    NotCloned<std::map<std::int64_t, Ref<MailItemView>>> _items;
};

}  // namespace Havrel
