#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class InGameMessageService;
class MailBoxView;
struct InGameMessage;

/// The open mailbox: it keeps the rows in step with the inbox, and does what their buttons say.
class MailboxContext final : public Context {
public:
    explicit MailboxContext(Context& home);

    Routine LoadContext() override;

private:
    void OnContextDispose() override;
    void ShowMessages() const;
    void FetchMessages();
    void OnClaimAllPressed();
    Task<> Claim(std::vector<std::int64_t> ids);
    void OnActionPressed(std::int64_t id);
    void OpenOutside(const InGameMessage& mail);

    const Ref<InGameMessageService> _messageService;
    Ref<MailBoxView> _view;
};

}  // namespace Havrel
