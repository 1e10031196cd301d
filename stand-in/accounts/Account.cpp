/*
 * Makes an account by letting the call act under a new id while the hooks in `OnNewAccount` equip
 * it, then hands the call back to whoever it acted for.
 */
#include "stand-in/accounts/Account.h"

#include "stand-in/world/World.h"

namespace StandIn {

Account& CreateAccount(Call& call) {
    constexpr std::int64_t FirstId = 1'000'000'000'000;  // real ones have thirteen digits
    // `Own` and the hooks go by `call.AccountId`, so the new id has to be in place before either
    // runs.
    const std::int64_t caller = std::exchange(call.AccountId, FirstId + call.NextNumber("account"));
    Account& account = call.Own<Account>();
    account.Id = call.AccountId;
    account.CreatedAt = call.Now;
    for (const auto& equip : call.World.Commands.OnNewAccount)
        equip(call);
    call.AccountId = caller;
    return account;
}

}  // namespace StandIn
