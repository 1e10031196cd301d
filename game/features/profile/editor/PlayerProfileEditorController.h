#pragma once

#include <set>

#include "core/tasks/Task.h"
#include "game/features/profile/editor/ProfileElementEnum.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class PlayerInfoModel;
class PlayerProfileEditorView;

/// One opening of the editor, in which the player picks a portrait and a title. The picks lie in the player's
/// model until they are saved or dropped.
class PlayerProfileEditorController final : public Context {
public:
    /// Nothing while the editor is switched off, or open already.
    static void ShowPlayerProfileEditor(Context& profile, ProfileElementEnum element);

    PlayerProfileEditorController(Context& profile, ProfileElementEnum element);

    Routine LoadContext() override;

private:
    void OnContextDispose() override;
    void OnTabSelected(ProfileElementEnum tab);
    void Pick(std::string& temporary, const std::string& equipped, const std::string& uid) const;
    Task<> Save();
    void OnProfileEditorClosed();

    const ProfileElementEnum _firstTab;
    const Ref<PlayerInfoModel> _playerInfoModel;
    Ref<PlayerProfileEditorView> _view;
    std::set<ProfileElementEnum> _filledTabs;
};

}  // namespace Havrel
