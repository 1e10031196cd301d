#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/features/guild/editor/GuildTextRules.h"
#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

class CheckedField;
class GuildEditView;

/// Founds a guild for a player without one, and edits that of any other.
class EditGuildController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    Task<> Open();

private:
    /// What stands in the form.
    struct EditGuildInfo {
        std::int64_t IconId = 0;
        std::string Alias{};
        std::string Description{};
        std::optional<std::string> Location{};
        GuildType Type = GuildType::Open;

        friend bool operator==(const EditGuildInfo&, const EditGuildInfo&) = default;
    };

    static EditGuildInfo InfoOf(const GuildInfo& guild);
    void InitializeForm();
    void InitializeLocations();
    void InitializeIcon();
    void InitializePrivacy();
    void LockTextsIfNeeded() const;

    void NameChanged(const std::string& input);
    void DescriptionChanged(const std::string& input);
    void ShowChecked(const CheckedField& field, const CheckedText& checked,
                     std::string_view tooLongKey) const;
    void OnFormChanged() const;
    /// The game server is told of one also while it costs nothing.
    bool IsPaidRename() const;
    GuildPurchaseHandler::Price Price() const;

    void Confirm();
    /// Corrects them where they haven't.
    bool HaveTextsPassed();
    Task<> ConfirmCreation();
    Task<> ConfirmEdit(bool isPaidRename);
    /// What the moderation has taken.
    Task<> TellVerdict() const;
    void Delete();
    Task<> ConfirmDelete();
    void EnableConfirm(bool isEnabled) const;

    Ref<GuildEditView> _view;
    /// Null while one is being founded.
    std::shared_ptr<GuildInfo> _guild;
    EditGuildInfo _original;
    EditGuildInfo _info;
};

}  // namespace Havrel
