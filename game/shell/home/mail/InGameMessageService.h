#pragma once

#include <cstdint>
#include <set>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/mail/InGameMessagesModel.h"

namespace Havrel {

/// The inbox, as of the last time that somebody has asked for it.
class InGameMessageService final : public Trackable {
public:
    explicit InGameMessageService(Ref<Context> root);

    /// After each fetch, and each claim.
    Event<> MessagesUpdated;

    const InGameMessagesModel& Model() const noexcept { return _model; }
    /// Those that are unread, or have something to claim.
    int WaitingCount() const;

    /// Unless it is under way.
    void FetchInGameMessages();
    /// The latest fetch: whether the messages have come.
    const Task<bool>& Fetch() const noexcept { return _fetch; }
    /// Tells the server of each message once.
    void SetInGameMessagesRead();
    Task<Receipt> ClaimInGameMessages(std::vector<std::int64_t> ids);

private:
    Task<bool> GetInGameMessages();
    Task<> MarkRead(std::vector<std::int64_t> ids);

    const Ref<Context> _root;
    InGameMessagesModel _model;
    Task<bool> _fetch;
    std::set<std::int64_t> _marked;
};

}  // namespace Havrel
