#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/mail/InGameMessagesModel.h"

namespace Ostrel {
class Coroutine;
}

namespace Havrel {

/// Keeps the inbox up to date: every five minutes by itself, and at once when asked.
class InGameMessageService final : public Trackable {
public:
    explicit InGameMessageService(Ref<Context> home);

    /// After each fetch, and each claim.
    Event<> MessagesUpdated;

    const InGameMessagesModel& Model() const noexcept { return _model; }
    /// Those that are unread, or have something to claim.
    int WaitingCount() const;

    /// Unless one is under way. It stops the poll until the mailbox has next been closed.
    void FetchInGameMessages();
    void MailboxClosed();
    void SetInGameMessagesRead();
    /// What they give is applied even when the home has gone by then.
    Task<Receipt> ClaimInGameMessages(std::vector<std::int64_t> ids);

private:
    Routine FetchMessagesAndWait();
    Task<> GetInGameMessages();
    Task<> MarkRead(std::vector<std::int64_t> ids);

    const Ref<Context> _home;
    InGameMessagesModel _model;
    Task<> _immediateFetch;
    std::shared_ptr<Coroutine> _poll;
};

}  // namespace Havrel
