#pragma once

#include "game/features/support-desk/ISupportDesk.h"
#include "game/features/support-desk/SupportDeskModel.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/contexts/IDisposable.h"

namespace Havrel {

/// Opens the support desk with the player's data, counts its unread messages, and leads through the deletion
/// of the account, which is a conversation with the staff.
class SupportDeskController final : public Trackable, public IDisposable {
public:
    static constexpr const char* FullPrivacyKey = "SupportDeskEnableFullPrivacy";

    /// On a device without the service, all of it does nothing.
    SupportDeskController(Ref<Context> root, Ref<ISupportDesk> desk, Ref<SupportDeskModel> model)
        : _root(std::move(root)), _desk(std::move(desk)), _model(std::move(model)) {}

    /// After the login.
    void Initialize();
    /// The first time, a player whom no law restricts is asked what the staff may see.
    void ShowHelp(bool requestDeleteAccount);
    void ShowConversation(bool requestDeleteAccount);
    void ShowFirstAccountDeletionConfirmation();

    void Dispose() override;

private:
    enum class Deletion { None, Asked, Withdrawn };

    void HandleSupportDeskEvent(std::string_view name, const LooseValue& data);
    void UpdateMessageCount(const LooseValue& count);
    void FinishedSession();
    void ShowSupportDeskContinue(bool isFullPrivacy, bool requestDeleteAccount);

    void ShowSecondAccountDeletionConfirmation();
    void OnSupportMessageReceived(const LooseValue& message);
    void ShowDeletionCancelled();
    void ForgetAccount();

    const Ref<Context> _root;
    const Ref<ISupportDesk> _desk;
    const Ref<SupportDeskModel> _model;
    Deletion _deletion = Deletion::None;
};

}  // namespace Havrel
