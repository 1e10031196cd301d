/*
 * Installs the desk, reacts to its events and opens it on demand. ShowHelp settles the privacy
 * choice, ShowSupportDeskContinue stores it and picks between the FAQs and a conversation, and
 * ShowConversation adds the request for a deletion. A deletion passes two modals before
 * ShowHelp(true), and from then on the messages of the conversation drive it: _deletion goes from
 * None to Asked, then to Withdrawn, or back to None when ForgetAccount runs. Initialize has to
 * come first, since it installs the desk and subscribes to its events.
 */
#include "game/features/support-desk/SupportDeskController.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/flow/LoginPreferences.h"
#include "backend/login/methods/LoginService.h"
#include "backend/login/proofs/LoginServiceVisitor.h"
#include "backend/storage/Preferences.h"
#include "backend/storage/cache/CacheLibrary.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/application/PlayerSettings.h"
#include "game/features/support-desk/SupportDeskConfiguration.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LastLoginInfo.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/login/SignInMethods.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

std::string Localized(std::string_view key) { return LocalizationUtil::Localize(key); }

/// By law, or by the player's choice.
bool IsFullPrivacy() {
    return !CoppaGdprUtil::GetCoppaAndGdprDisabled() ||
           PlayerSettings::GetInt(SupportDeskController::FullPrivacyKey) > 0;
}

// Looks for any of the localized texts inside the message, so words around them don't matter. An
// empty text is skipped because it would be found in every message, and a key without a
// translation could then decide over the account.
bool Says(const std::string& message, std::initializer_list<const char*> keys) {
    return std::ranges::any_of(keys, [&](const char* key) {
        const std::string text = Localized(key);
        return !text.empty() && message.find(text) != message.npos;
    });
}

/// One of the two questions before a deletion, without its buttons.
ModalTwoChoicesPopupInfo DeletionQuestion(const std::string& prefix) {
    // The prefix picks a family of keys: "IDS_IOS_POP1" reads "IDS_IOS_POP1_TITLE",
    // "IDS_IOS_POP1_SUBTITLE" and so on. The three texts below the title are joined as paragraphs
    // in the order subtitle, description, subdescription.
    const std::string lead =
        LocalizationUtil::NextParagraph(Localized(prefix + "_SUBTITLE"), Localized(prefix + "_DESC"));
    return {.Title = Localized(prefix + "_TITLE"),
            .Description = LocalizationUtil::NextParagraph(lead, Localized(prefix + "_SUBDESC")),
            .ShowClose = false};
}

}  // namespace

void SupportDeskController::Initialize() {
    if (!_desk) return;
    const auto configuration = _root->GetBinding<OvrinNet::Configuration>();
    // The last argument is a function and not a map, so that the privacy setting is read when the
    // desk asks and not frozen at the install.
    _desk->Install(configuration->GetString("SupportDeskAppId"),
                   configuration->GetString("SupportDeskDomainName"),
                   SupportDeskConfiguration::GetInstallConfig(
                       _root->GetBinding<OvrinNet::BuildInformation>()->Environment),
                   [] { return SupportDeskConfiguration::GetLocalApiConfig(IsFullPrivacy()); });
    // The subscription comes before the request for the count, because the answer arrives as an
    // event.
    _desk->EventRaised += Bind<&SupportDeskController::HandleSupportDeskEvent>(this);
    _desk->Login({{"userId", std::to_string(_root->GetBinding<Havrel::LoginService>()->AccountId())}});
    _desk->RequestUnreadMessageCount();
}

void SupportDeskController::Dispose() {
    if (_desk) _desk->Logout();
}

// The start of a session, and any name not listed here, is ignored.
void SupportDeskController::HandleSupportDeskEvent(std::string_view name, const LooseValue& data) {
    if (name == ISupportDesk::UnreadCount) {
        UpdateMessageCount(data["count"]);
    } else if (name == ISupportDesk::MessageAdded) {
        // The body and the type go through the same matching, so the player's answer may stand in
        // either. If the body has already led to the deletion, the state is None and the second
        // call returns at once.
        OnSupportMessageReceived(data["body"]);
        OnSupportMessageReceived(data["type"]);
    } else if (name == ISupportDesk::SessionEnded) {
        FinishedSession();
    }
}

void SupportDeskController::UpdateMessageCount(const LooseValue& count) {
    // The count may come as text or as a number, so "3" and 3 are treated alike.
    const auto number =
        count.Is<std::string>() ? TryParse<int>(*count.If<std::string>()) : count.ToInteger<int>();
    // Without a readable number the model stays as it is. Otherwise the new count is stored and
    // compared with the old one in one step: going from 2 to 3 raises the event, while a second 3
    // doesn't.
    if (!number || std::exchange(_model->UnreadMessageCount, *number) == *number) return;
    _model->UnreadMessageCountUpdated();
}

void SupportDeskController::FinishedSession() {
    // One that nobody has answered may still be confirmed in a later conversation.
    if (_deletion == Deletion::Withdrawn) {
        // The state is cleared before the modal, so the next session to end doesn't announce the
        // same cancellation again.
        _deletion = Deletion::None;
        ShowDeletionCancelled();
    }
    _desk->RequestUnreadMessageCount();
}

void SupportDeskController::ShowHelp(bool requestDeleteAccount) {
    if (!_desk) return;
    // A stored key means the question has been answered, even if the answer was 0, so it isn't
    // asked again. Where full privacy already applies there is nothing to ask.
    if (PlayerSettings::HasKey(FullPrivacyKey) || IsFullPrivacy())
        return ShowSupportDeskContinue(IsFullPrivacy(), requestDeleteAccount);

    const Handler<> share(
        this, [this, requestDeleteAccount] { ShowSupportDeskContinue(false, requestDeleteAccount); });
    // The second button and backing out share this handler, so leaving the modal counts as
    // choosing privacy and is stored as such.
    const Handler<> keepPrivate(this, [this] { ShowSupportDeskContinue(true, false); });
    ShowTwoChoicesModal(*_root->GetBinding<NavigationManager>(),
                        {.Title = Localized("IDS_PROFILE_SETTINGS_SUPPORTDESK_TITLE"),
                         .Description = Localized("IDS_PROFILE_SETTINGS_SUPPORTDESK_DESC"),
                         .PrimaryButtonText = Localized("IDS_PROFILE_SETTINGS_SUPPORTDESK_Y_BTN"),
                         .SecondaryButtonText = Localized("IDS_PROFILE_SETTINGS_SUPPORTDESK_N_BTN"),
                         .PrimaryCallback = share,
                         .SecondaryCallback = keepPrivate,
                         .BackoutCallback = keepPrivate});
}

// The desk must exist here, as ShowHelp has checked before any way leads to this method.
void SupportDeskController::ShowSupportDeskContinue(bool isFullPrivacy, bool requestDeleteAccount) {
    // An earlier choice is never overwritten. The value is stored before anything is shown,
    // because the desk's local configuration reads it back through IsFullPrivacy.
    if (!PlayerSettings::HasKey(FullPrivacyKey)) {
        PlayerSettings::SetInt(FullPrivacyKey, isFullPrivacy ? 1 : 0);
        PlayerSettings::Save();
    }
    // Unread messages lead straight to the conversation that holds them, and so does a deletion,
    // which needs the staff.
    if (_model->UnreadMessageCount > 0 || requestDeleteAccount) {
        ShowConversation(requestDeleteAccount);
    } else {
        _desk->ShowFaqs(SupportDeskConfiguration::GetCustomConfig(*_root));
    }
    _desk->RequestUnreadMessageCount();
}

void SupportDeskController::ShowConversation(bool requestDeleteAccount) {
    // This method is public and can be called without ShowHelp, so it checks for the desk itself.
    if (!_desk) return;
    LooseMap configuration = SupportDeskConfiguration::GetCustomConfig(*_root);
    if (requestDeleteAccount) {
        const std::string account = std::to_string(_root->GetBinding<Havrel::LoginService>()->AccountId());
        // The request is written for the player: each "%s" in the localized text becomes the
        // account id, so the staff can see which account is meant.
        configuration.Set("initialUserMessage",
                          ReplaceAll(Localized("IDS_BOOT_ACCOUNTS_DELETE_POP_DESC"), "%s", account));
    }
    configuration.Set("fullPrivacy", IsFullPrivacy());
    // Set before the showing, since messages that arrive while the state is None are dropped.
    if (requestDeleteAccount) _deletion = Deletion::Asked;
    _desk->ShowConversation(std::move(configuration));
}

// ---- Deleting the account

void SupportDeskController::ShowFirstAccountDeletionConfirmation() {
    // Only the first button leads on to the second question. The other button and backing out both
    // end in the notice of cancellation.
    ModalTwoChoicesPopupInfo question = DeletionQuestion("IDS_IOS_POP1");
    question.PrimaryButtonText = Localized("IDS_IOS_DELETE_NEXT_BTN");
    question.PrimaryCallback = Bind<&SupportDeskController::ShowSecondAccountDeletionConfirmation>(this);
    question.SecondaryButtonText = Localized("IDS_IOS_DELETE_CANCEL_BTN");
    question.BackoutCallback = question.SecondaryCallback =
        Bind<&SupportDeskController::ShowDeletionCancelled>(this);
    ShowTwoChoicesModal(*_root->GetBinding<NavigationManager>(), std::move(question));
}

void SupportDeskController::ShowSecondAccountDeletionConfirmation() {
    ModalTwoChoicesPopupInfo question = DeletionQuestion("IDS_IOS_POP2");
    // The buttons change places compared with the first question: here the primary one keeps the
    // account and the secondary one goes on. Pressing the same spot twice therefore doesn't ask
    // for a deletion.
    question.PrimaryButtonText = Localized("IDS_IOS_DELETE_NO_BTN");
    // The back key must not count as a yes to this.
    question.BackoutCallback = question.PrimaryCallback =
        Bind<&SupportDeskController::ShowDeletionCancelled>(this);
    question.SecondaryButtonText = Localized("IDS_IOS_DELETE_YES_BTN");
    // This goes through ShowHelp and not directly to the conversation, so a player who hasn't yet
    // answered the privacy question gets it first.
    question.SecondaryCallback = {this, [this] { ShowHelp(true); }};
    ShowTwoChoicesModal(*_root->GetBinding<NavigationManager>(), std::move(question));
}

// The staff asks whether the player wants to keep the account, so "no" is the answer that deletes it.
void SupportDeskController::OnSupportMessageReceived(const LooseValue& message) {
    const auto* const text = message.If<std::string>();
    // Anything that isn't text is ignored, and so is ordinary talk while no deletion has been
    // asked for.
    if (!text || _deletion == Deletion::None) return;
    // The wish to keep the account is checked first, so a message that contains both answers
    // deletes nothing. Withdrawn is not final: a later "no" in the same session still gets past
    // the check above and deletes.
    if (Says(*text, {"IDS_IOS_FAQ_YES_DESC", "IDS_IOS_DELETE_CONFIRM_YES_DESC"})) {
        _deletion = Deletion::Withdrawn;
    } else if (Says(*text, {"IDS_IOS_FAQ_NO_DESC", "IDS_IOS_DELETE_CONFIRM_NO_DESC"})) {
        // Cleared before the account is forgotten, so a further matching message can't start it a
        // second time.
        _deletion = Deletion::None;
        ForgetAccount();
    }
}

// This just informs the player. Callers have to change _deletion themselves where that is needed.
void SupportDeskController::ShowDeletionCancelled() {
    ShowConfirmModal(*_root->GetBinding<NavigationManager>(),
                     {.Title = Localized("IDS_IOS_CANCEL_TITLE"),
                      .Description = Localized("IDS_IOS_CANCEL_DESC"),
                      .ButtonText = Localized("IDS_GLOBAL_OK_BTN")});
}

void SupportDeskController::ForgetAccount() {
    // The connection is checked while the login data is still there. Nobody waits for the
    // revocation, so its outcome doesn't hold up the steps below.
    if (SignInServiceOf(*_root, LoginType::Facebook)->CredentialState() ==
        OvrinNet::CredentialState::Connected)
        static_cast<void>(
            _root->GetBinding<OvrinNet::FacebookTirro1Authenticator>()->RevokeAllPermissionsAsync());
    // Another guest who was played on this device comes back: nothing but his key leads to his account.
    const auto guests = _root->GetBinding<OvrinNet::LoginServiceVisitor>();
    // Read before the reset and put back right after it, so that the other guest's name and key
    // outlive the wipe.
    const std::optional<OvrinNet::VisitorProof> other = guests->OtherGuest();
    _root->GetBinding<OvrinNet::Preferences>()->Reset();
    if (other) guests->SetCredentials(other->Name, other->SecretKey);
    _root->GetBinding<OvrinNet::CacheLibrary>()->Purge(OvrinNet::CachePurge::Everything);
    // Account 0 is noted in both places that remember the last account, so the old id isn't left
    // in either.
    _root->GetBinding<OvrinNet::LoginPreferences>()->SaveLastAccountId(0);
    LastLoginInfo(_root->GetBinding<OvrinNet::DirectoryManager>()).NoteAccount(0);
    // The restart comes last, so the new start finds the cleared state.
    _root->GetBinding<IStartUp>()->ReBootstrap();
}

}  // namespace Havrel
