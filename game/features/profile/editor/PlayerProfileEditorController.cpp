/*
 * Runs one opening of the profile editor. LoadContext() brings up the view, connects its actions
 * and hides the top and bottom bars. Picks go through Pick() into the temporary uids of the shared
 * PlayerInfoModel, from which the preview and Save() read them. Saving with success and cancelling
 * both end in OnProfileEditorClosed(), and disposal clears the temporary uids.
 */
#include "game/features/profile/editor/PlayerProfileEditorController.h"

#include "game/features/profile/ProfileService.h"
#include "game/features/profile/editor/PlayerProfileEditorView.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/OpenOver.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/profile/PlayerInfoModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

void PlayerProfileEditorController::ShowPlayerProfileEditor(Context& profile, ProfileElementEnum element) {
    if (IsActive(profile, PseudoEnums::Feature::PlayerProfileEditor))
        RuntimeHook::StartCoroutine(OpenOver<PlayerProfileEditorController>(&profile, element));
}

PlayerProfileEditorController::PlayerProfileEditorController(Context& profile, ProfileElementEnum element)
    : Context(profile), _firstTab(element), _playerInfoModel(GetBinding<PlayerInfoModel>()) {}

Routine PlayerProfileEditorController::LoadContext() {
    using Self = PlayerProfileEditorController;
    co_yield GoToAndRegisterView<PlayerProfileEditorView>(this);
    // The binding can be read only after the step above has registered the view.
    _view = GetBinding<PlayerProfileEditorView>();
    PlayerInfoModel& player = *_playerInfoModel;
    const auto pickPortrait = [this, &player](const std::string& uid) {
        Pick(player.TemporaryPortraitEquipped, player.CurrentPortraitEquipped(), uid);
    };
    const auto pickTitle = [this, &player](const std::string& uid) {
        Pick(player.TemporaryTitleEquipped, player.CurrentTitleEquipped(), uid);
    };
    _view->DisplayPreview(player);
    _view->Show(_firstTab, IsActive(*this, PseudoEnums::Feature::PlayerProfileFrames),
                {.PortraitSelected = {this, pickPortrait},
                 .TitleSelected = {this, pickTitle},
                 .TabSelected = Bind<&Self::OnTabSelected>(this),
                 .Saved = {this, [this] { Forget(Save()); }},
                 .Closed = Bind<&Self::OnProfileEditorClosed>(this)});
    GetBinding<ITopBar>()->HideBar();
    GetBinding<IBottomBar>()->HideBar();
    GetBinding<GameInteractionDi2Analytics>()->SendPlayerProfileEditorClickedEvent();
    co_yield Context::LoadContext();
}

void PlayerProfileEditorController::OnTabSelected(ProfileElementEnum tab) {
    // insert() reports true on the first visit only, so each list is built once per opening and
    // keeps its selection when the player switches tabs. The list is filled before the unlock is
    // sent, so that its entries still read IsNew as it was.
    if (_filledTabs.insert(tab).second) _view->InitializeContent(tab, *_playerInfoModel);
    Forget(GetBinding<ProfileService>()->UpdateNewPlayerItemAsSeen(tab));
}

void PlayerProfileEditorController::Pick(std::string& temporary, const std::string& equipped,
                                         const std::string& uid) const {
    // Compares with what the preview shows now. With A equipped and nothing picked, A is ignored
    // and B is stored. Going back to A then stores A, since B is the current pick.
    if (uid == (temporary.empty() ? equipped : temporary)) return;
    temporary = uid;
    _view->DisplayPreview(*_playerInfoModel);
    _view->EnableSave();
}

Task<> PlayerProfileEditorController::Save() {
    const PlayerInfoModel& player = *_playerInfoModel;
    // Without a pick there is nothing to send, and the editor stays open. With just one pick the
    // other uid is empty, which Equip() leaves out of the request.
    if (player.TemporaryPortraitEquipped.empty() && player.TemporaryTitleEquipped.empty()) co_return;
    const Receipt receipt = co_await GetBinding<ProfileService>()->Equip(player.TemporaryPortraitEquipped,
                                                                         player.TemporaryTitleEquipped);
    // After any other outcome the editor stays open with its picks, so the player can save again.
    if (receipt.IsDone()) OnProfileEditorClosed();
}

void PlayerProfileEditorController::OnProfileEditorClosed() {
    // Undoes the hiding in LoadContext(). Every way out through the view's Closed action passes
    // here.
    GetBinding<ITopBar>()->ShowBar();
    GetBinding<IBottomBar>()->ShowBar();
    UnloadSelf();
}

// The picks lie in a model that outlives this context. Left there, they would show up in the next
// opening's preview and could be saved with it.
void PlayerProfileEditorController::OnContextDispose() {
    if (!_playerInfoModel) return;
    _playerInfoModel->TemporaryPortraitEquipped.clear();
    _playerInfoModel->TemporaryTitleEquipped.clear();
}

}  // namespace Havrel
