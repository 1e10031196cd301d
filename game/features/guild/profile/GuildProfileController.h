#pragma once

#include <memory>

#include "game/features/guild/profile/GuildProfilePanel.h"
#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

/// Shows one guild, and follows its record for as long as the panel is open.
class GuildProfileController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    /// The player's own record is shown with what his role allows, and any other with the way in.
    void Open(std::shared_ptr<PublicGuildInfo> guild);
    void OpenOwn() { Open(_model.Guild()); }

private:
    void OnClosed();
    void OnGuildChanged();
    /// Tells whether all of them are known now.
    Task<bool> RefreshMembers();
    void AwaitMembers();
    bool KnowsPlayers() const;
    void Refresh() const;
    void ShowPlayers() const;
    /// Null unless that is the one shown.
    GuildInfo* Own() const { return _guild == _model.Guild() ? _model.Guild().get() : nullptr; }
    GuildProfilePanel::Parameters PrivateParameters(const GuildInfo& guild) const;
    GuildProfilePanel::Parameters PublicParameters() const;
    PlayerEntry::Data EntryOf(const Ref<PlayerInfo>& player, bool isMember) const;

    void Report() const;
    Task<> Quit() const;

    std::shared_ptr<PublicGuildInfo> _guild;
    /// Whose members are being fetched.
    std::shared_ptr<PublicGuildInfo> _refreshing;
};

}  // namespace Havrel
