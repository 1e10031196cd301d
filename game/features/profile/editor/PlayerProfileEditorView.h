/*
 * Declares the editor's view, which knows the player's model only as something to display.
 * Everything the player does leaves through the Actions given to Show(), so Show() must come
 * before any input. Both panels keep pooled entries, one panel for each kind that has a list.
 */
#pragma once

#include "game/features/profile/editor/PlayerItemPanel.h"
#include "game/features/profile/editor/ProfileElementEnum.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/players/profile/PlayerPortraitView.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

class PlayerInfoModel;

/// Shows the player as the picks would make him look, above the lists to pick from.
class PlayerProfileEditorView final : public TrackedView {
public:
    // The controller's side of the view. The handlers are called without a check, so all of them
    // need to be set.
    struct Actions {
        // With the element's uid
        Handler<std::string> PortraitSelected;
        Handler<std::string> TitleSelected;
        Handler<ProfileElementEnum> TabSelected;
        Handler<> Saved;
        Handler<> Closed;
    };

    static void Build(Builder<PlayerProfileEditorView>& ui);

    void Show(ProfileElementEnum tab, bool hasFrames, Actions actions);
    /// The frames have no list.
    void InitializeContent(ProfileElementEnum tab, const PlayerInfoModel& player);
    // Reads the player afresh on each call, so it has to be called again after a pick has changed
    // the model.
    void DisplayPreview(const PlayerInfoModel& player) const;
    void EnableSave() const { _saveButton->SetInteractable(true); }

    void OnCreated() override;
    bool FullyOccludes() const override { return false; }
    // Backing out takes the same way as the Close button, so the controller brings the bars back
    // in both cases.
    void OnBackOut() override { OnClosePressed(); }

private:
    void OnPortraitSelected(const std::string& uid);
    void OnTitleSelected(const std::string& uid);
    void OnSavePressed() { _actions.Saved(); }
    void OnClosePressed() { _actions.Closed(); }

    Wired<PlayerPortraitView> _playerAvatar;
    Wired<TextComponent> _titleTxt;
    Wired<TabsComponent> _tabsComponent;
    Wired<Button> _saveButton;
    PlayerItemPanel<PlayerPortraitItemView> _playerPortraitList;
    PlayerItemPanel<PlayerTitleItemView> _playerTitleList;
    NotCloned<Actions> _actions;
};

}  // namespace Havrel
