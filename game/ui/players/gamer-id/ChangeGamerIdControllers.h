/*
 * Handles the two popups in which a player takes a name, over a shared base which holds the
 * request in `_change`, allows or refuses backing out, and reports to `OnDone` when the popup
 * closes. The subclasses bring their own `OnShow` and say through `NewName` what follows a name
 * that was turned down.
 */
#pragma once

#include <string>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/tasks/Task.h"
#include "engine/math/DrawGenerator.h"
#include "game/services/social/gamer-id/IGamerIdNavigation.h"
#include "game/ui/players/gamer-id/ChangeGamerIdPopupViews.h"

namespace Havrel {

class Context;
class SocialManager;

/// Submits the name of one showing of a popup, and ends the flow when that closes, however it does.
template <class TView>
class ChangeGamerIdBaseController : public PopupHandlerBase<TView> {
public:
    ChangeGamerIdBaseController(Ref<Context> root, IGamerIdNavigation::Change change);

    // Final, so a subclass can narrow this through `CanClose` alone. While `_isProcessing` is set,
    // backing out is refused whatever `CanClose` returns.
    bool CanBackOut() const final { return CanClose() && !_isProcessing; }
    void OnClose() final { _change.OnDone(_hasChanged); }

protected:
    // Gate and Rename may be left without a new name. For another context, such as Bootstrap, this
    // gives false, and the popup can't be backed out of.
    virtual bool CanClose() const {
        return _change.Context == ChangeGamerIdContext::Gate ||
               _change.Context == ChangeGamerIdContext::Rename;
    }
    Task<> Submit(std::string alias);
    /// The last one won't do.
    virtual void NewName() = 0;

    const Ref<Context> _root;
    const Ref<SocialManager> _social;
    const IGamerIdNavigation::Change _change;
    Random _random = DrawGenerator();

private:
    bool _isProcessing = false;
    // Still false if the popup closes before a change has been noted, so `OnDone` then gets false.
    bool _hasChanged = false;
};

/// For a player who may write his own.
class ChangeGamerIdController final : public ChangeGamerIdBaseController<ChangeGamerIdPopupView> {
public:
    using ChangeGamerIdBaseController::ChangeGamerIdBaseController;

    void OnShow() override;

private:
    bool CanClose() const override;
    void OnPlayerInputChanged(const std::string& input);
    void OnSubmit();
    void NewName() override;
};

class ChangeGamerIdCoppaController final : public ChangeGamerIdBaseController<CoppaChangeGamerIdPopupView> {
public:
    using ChangeGamerIdBaseController::ChangeGamerIdBaseController;

    void OnShow() override;

private:
    Task<> OnConfirm();
    void NewName() override;

    std::string _alias;
};

}  // namespace Havrel
