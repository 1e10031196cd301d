/*
 * Keeps a notice in the preferences from the login that opened an account until the player has
 * answered. `Note` writes both account ids, and `ShowIfDue` shows the popup and clears the entry.
 */
#include "game/services/app-core/login/NewAccountNotice.h"

#include "backend/core/session/SessionInformation.h"
#include "backend/storage/Preferences.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/popups/NetworkPopupController.h"

namespace Havrel {
namespace {

/// Lasts until he has answered, as he may close the game before.
constexpr std::string_view NewAccountKey = "NewAccount";

struct NewAccountJson {
    std::int64_t Id = 0;
    std::int64_t Former = 0;

    OvrinNet::FieldTable Fields() { return {{"Id", Id}, {"Former", Former}}; }
};

}  // namespace

NewAccountNotice::NewAccountNotice(Ref<Context> root, Ref<NetworkPopupController> popups)
    : _root(std::move(root)), _popups(std::move(popups)) {}

void NewAccountNotice::Note(std::int64_t formerAccountId) {
    const auto session = _root->GetBinding<OvrinNet::SessionInformation>();
    const std::int64_t accountId = session->AccountId().value_or(0);
    // With former account 7, session account 9 and `NewAccount` true, the pair 9 and 7 is stored.
    // A device without a former account, a login to the same one, or a missing flag stores
    // nothing.
    if (formerAccountId == 0 || formerAccountId == accountId || session->Current().NewAccount != true) return;
    const auto preferences = _root->GetBinding<OvrinNet::Preferences>();
    preferences->SetStructure(NewAccountKey, NewAccountJson{accountId, formerAccountId});
    preferences->SaveToDisk();
}

Task<> NewAccountNotice::ShowIfDue() {
    const auto preferences = _root->GetBinding<OvrinNet::Preferences>();
    const auto account = preferences->TryGet<NewAccountJson>(NewAccountKey);
    if (!account) co_return;
    if (account->Id == _root->GetBinding<OvrinNet::SessionInformation>()->AccountId()) {
        co_await _popups->ReadyToDisplayPopup();
        co_await _popups->ExecuteNewAccountPopup(account->Former);
    }
    // An entry for another account is dropped unshown. If the popup throws, this isn't reached,
    // and the notice remains for the next login.
    preferences->Remove(NewAccountKey);
    preferences->SaveToDisk();
}

}  // namespace Havrel
