#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class PlayerInfoModel;
class PlayerProfileTab;

/// Fills the profile's first tab, and opens the editor and the renaming from it.
class PlayerProfileTabController final : public Trackable {
public:
    PlayerProfileTabController(Ref<Context> context, Ref<PlayerProfileTab> view);

    void OnEnterTab() const;

private:
    void ShowGamerId() const;
    void ShowPortraitAndTitle() const;
    void ShowProgress() const;
    void SetupPlayerTeams() const;
    void OnPortraitMenuClicked() const;
    void OnPlayerProfileEdited() const;
    void OnPendingValidation() const;
    Task<> Rename();

    const Ref<Context> _context;
    const Ref<PlayerProfileTab> _view;
    const Ref<PlayerInfoModel> _playerInfoModel;
};

}  // namespace Havrel
