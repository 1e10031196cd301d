/*
 * Lets the player decide when a login meets a second account, and hands the answer back through
 * the arguments' Resolve. A conflict is settled in a coroutine: Settle has AskPlayer fetch the
 * summaries of both accounts and show the popup, then resolves with the choice. A collision needs
 * no request, so OnCollision builds its modal at once and resolves from the button callbacks. The
 * linking waits for Resolve, so a new path through Settle must also end in it.
 */
#include "game/services/app-core/login/AccountConflicts.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/core/session/SessionInformation.h"
#include "backend/game-server/commands/CommonStorageCommands.h"
#include "backend/login/methods/LoginService.h"
#include "backend/values/Scalars.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/login/IGamerIdSource.h"
#include "game/services/app-core/popups/DescribeAccount.h"
#include "game/services/app-core/popups/NetworkPopupController.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "models/profile/PlayerInfoModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

using OvrinNet::CollisionResolution;
using OvrinNet::CommonStorageStore;
using OvrinNet::ConflictResolution;

/// Of a player who hasn't chosen one yet.
std::string DefaultName() { return LocalizationUtil::Localize("IDS_NAMEGEN_DEFAULT_TITLE"); }

std::optional<AccountInfo> SummaryOf(std::int64_t accountId, const std::vector<CommonStorageStore>& stores) {
    // None means that the answer holds no store of this account, which AskPlayer treats
    // differently for the two sides.
    const auto store = std::ranges::find(stores, accountId, &CommonStorageStore::OwnerAccountId);
    if (store == stores.end()) return std::nullopt;
    const auto text = [&](std::string_view key) {
        const LooseValue* const value = store->Content.Find(key);
        // An absent key reads as empty text; of the three values, the name alone is then replaced
        // by a default.
        return value ? OvrinNet::ToScalarText(*value) : "";
    };
    const std::string name = text("gi");
    return AccountInfo{
        .GamerId = name.empty() ? DefaultName() : name, .Level = text("lvl"), .SupportKey = text("ck")};
}

}  // namespace

AccountConflicts::AccountConflicts(Ref<Context> root, Ref<ServerDispatcher> dispatcher,
                                   Ref<NetworkPopupController> popups)
    : _root(std::move(root)), _dispatcher(std::move(dispatcher)), _popups(std::move(popups)) {}

void AccountConflicts::OnConflict(const OvrinNet::ConflictArgs& args) {
    HvLogger::LogHvWarning("Account conflict detected");
    Forget(Settle(args));
}

// Takes the arguments by value, since the coroutine can outlive the reference that OnConflict was
// given.
Task<> AccountConflicts::Settle(OvrinNet::ConflictArgs args) {
    try {
        const ConflictResolution choice = co_await AskPlayer(args.OtherAccountId);
        // Over a long question, the connection may have been lost.
        const bool isAwaited = args.Service->AddCredentialTask().IsRunning();
        // The popup goes up before Resolve lets the linking continue. It is left out on Cancel, or
        // when the task has ended while the player was choosing.
        if (isAwaited && choice != ConflictResolution::Cancel) Settling = _popups->ShowReconnectPopup();
        args.Resolve(choice);
    } catch (const Exception&) {
        // The linking would wait for ever.
        args.Resolve(ConflictResolution::Cancel);
        // The failure still goes on to Forget once the linking has been released.
        throw;
    }
}

Task<ConflictResolution> AccountConflicts::AskPlayer(std::int64_t otherAccountId) {
    const std::int64_t accountId = _root->GetBinding<OvrinNet::AccountInformation>()->AccountId();
    const auto request = std::make_shared<OvrinNet::CommonStorageReadRequest>();
    request->AccountIds = {accountId, otherAccountId};
    request->KeyId = "mlsi";
    const auto summaries = co_await _dispatcher->SendSfc(request);

    const auto remote = SummaryOf(otherAccountId, summaries->Store);
    // Without the other account's data there is nothing to choose between, so no popup is shown
    // and the linking is cancelled.
    if (!remote) {
        HvLogger::LogHvError(
            fmt::format("Could not find a common storage for remote account {}.", otherAccountId));
        co_return ConflictResolution::Cancel;
    }
    co_await _popups->ReadyToDisplayPopup();
    auto local = SummaryOf(accountId, summaries->Store);
    // The local account may have no store in the answer. It is then shown at level 1 with the
    // default name, and with the session's customer id as its support key.
    if (!local) {
        HvLogger::LogHvWarning(fmt::format(
            "Could not find a storage for local account {}, creating a temporary one.", accountId));
        local = {.GamerId = DefaultName(),
                 .Level = "1",
                 .SupportKey = _root->GetBinding<OvrinNet::SessionInformation>()->Current().CustomerId};
    }
    const AccountChoice choice = co_await _popups->ExecuteAccountConflictPopup(*local, *remote);
    if (choice == AccountChoice::Cancel) co_return ConflictResolution::Cancel;
    // What is neither Cancel nor Local counts as the remote account.
    co_return choice == AccountChoice::Local ? ConflictResolution::LocalAccount
                                             : ConflictResolution::RemoteAccount;
}

void AccountConflicts::OnCollision(const OvrinNet::CollisionArgs& args) {
    HvLogger::LogHvWarning("Account collision detected");
    // Copies the arguments into each callback, because the modal may be answered after this method
    // has returned.
    const auto resolve = [this, args](CollisionResolution resolution) -> Handler<> {
        return {this, [args, resolution] { args.Resolve(resolution); }};
    };
    const AccountInfo present{
        .GamerId = _root->GetBinding<IGamerIdSource>()->DisplayGamerId(),
        .Level = std::to_string(_root->GetBinding<PlayerInfoModel>()->CachedPlayerLevel())};
    // Cancelling and backing out both log out; the second button alone switches accounts. All
    // three callbacks resolve, so leaving the modal by any of them gives the login side its
    // answer.
    _root->GetBinding<ISystemPopups>()->ShowTwoChoicesModal(
        {.Title = LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_SWITCH_BTN"),
         .Description = DescribeAccount("IDS_BOOT_ACCOUNTS_SWITCH_DESC", present),
         .PrimaryButtonText = LocalizationUtil::Localize("IDS_CANCEL_BTN"),
         .SecondaryButtonText = LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_SWITCH_BTN"),
         .PrimaryCallback = resolve(CollisionResolution::Logout),
         .SecondaryCallback = resolve(CollisionResolution::SwitchAccount),
         .BackoutCallback = resolve(CollisionResolution::Logout)});
}

}  // namespace Havrel
