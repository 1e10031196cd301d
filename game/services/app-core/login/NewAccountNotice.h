#pragma once

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;
class NetworkPopupController;

/// Tells the player, before he plays, that a login has opened a new account on a device that had another. He
/// may then look for his own. Whoever has had his account deleted expects it.
class NewAccountNotice final : public Trackable {
public:
    NewAccountNotice(Ref<Context> root, Ref<NetworkPopupController> popups);

    /// After each login, also one that then fails: the server says only once that an account is new.
    void Note(std::int64_t formerAccountId);
    /// Ends when he plays on. Fails with a `DoNotReconnectException` when he switches accounts: the client
    /// then starts anew.
    Task<> ShowIfDue();

private:
    const Ref<Context> _root;
    const Ref<NetworkPopupController> _popups;
};

}  // namespace Havrel
