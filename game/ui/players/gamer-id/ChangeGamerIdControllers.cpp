/*
 * Takes a new name from a popup to the server, and turns the answer into an error, another try or
 * the closing of the popup. Both controllers end in the shared Submit, which lets one request run
 * at a time. They differ in where the name comes from: in one the player writes it and each change
 * is checked, in the other he can only roll random ones.
 */
#include "game/ui/players/gamer-id/ChangeGamerIdControllers.h"

#include "data/constants/StaticDataUids.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/gamer-id/GamerIdModel.h"
#include "game/services/social/gamer-id/GamerIdRules.h"
#include "game/services/social/gamer-id/GamerIdUtil.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using GamerIdRules::GamerIdValidationResult;

// Without an Error the name was accepted. MayTryAgain keeps the popup open for another name;
// otherwise it closes.
struct Reaction {
    std::optional<GamerIdErrorType> Error;
    bool MayTryAgain = false;
};

Reaction ReactionTo(const GamerIdManager::Change& change) {
    using enum WebServices::ChangeGamerIdResponse::State;
    // Has to be asked before the switch, which reads the answer.
    if (!change.Answer) return {GamerIdErrorType::Timeout};
    switch (*change.Answer) {
        case Created:
        case Updated:
            // An answer of Created or Updated isn't enough: the name may still have been refused,
            // and only the state tells.
            return change.State == GamerIdState::Refused ? Reaction{GamerIdErrorType::Refused, true}
                                                         : Reaction();
        case Burnt:
            return {GamerIdErrorType::Burnt, true};
        case Forbidden:
            return {GamerIdErrorType::UnsupportedCharacter, true};
        case TooManyChanges:
            return {GamerIdErrorType::TooManyAttempts};
        default:
            return {GamerIdErrorType::Default};
    }
}

}  // namespace

template <class TView>
ChangeGamerIdBaseController<TView>::ChangeGamerIdBaseController(Ref<Context> root,
                                                                IGamerIdNavigation::Change change)
    : _root(std::move(root)), _social(_root->GetBinding<SocialManager>()), _change(std::move(change)) {}

template <class TView>
Task<> ChangeGamerIdBaseController<TView>::Submit(std::string alias) {
    // A second submit while the first still waits, such as a press of the button after the enter
    // key, ends here.
    if (_isProcessing) co_return;
    const auto navigation = _root->GetBinding<IGamerIdNavigation>();
    // The player's present name is turned down without asking the server. Case doesn't count, so
    // "Wolf" can't become "wolf".
    if (EqualsIgnoreCase(alias, _social->GetModel<GamerIdModel>().Own().Alias().AsWritten()))
        co_return navigation->ShowError(GamerIdErrorType::Taken);

    this->PopupView()->SetProcessing(_isProcessing = true);
    const auto [error, mayTryAgain] =
        ReactionTo(co_await _social->GetManager<GamerIdManager>().ChangeGamerId(alias, _change.IsPaid));
    _hasChanged = !error;
    if (error) navigation->ShowError(*error);
    if (mayTryAgain) {
        this->PopupView()->SetProcessing(_isProcessing = false);
        // Each controller has its own: one empties the field, the other rolls another name.
        NewName();
    } else {
        this->Close();
    }
}

// The template's methods are defined in this file alone, so each view that it serves has to be
// named here, or its controller won't link.
template class ChangeGamerIdBaseController<ChangeGamerIdPopupView>;
template class ChangeGamerIdBaseController<CoppaChangeGamerIdPopupView>;

bool ChangeGamerIdController::CanClose() const {
    // That step waits for the list of opponents, which opens only for a player who has a name.
    using namespace StaticDataUids::Tutorial;
    return ChangeGamerIdBaseController::CanClose() &&
           !_root->GetBinding<TutorialModel>()->IsAtStep(FtuePvp, FtuePvpSelectOpponent);
}

void ChangeGamerIdController::OnShow() {
    PopupView()->Initialize(Bind<&ChangeGamerIdController::OnSubmit>(this), CanClose());

    // A rename begins with a random name. Otherwise the name from the game services is proposed,
    // and a random one only if nothing usable is left of it.
    std::string proposal = _change.Context == ChangeGamerIdContext::Rename
                               ? ""
                               : GamerIdRules::CorrectAlias(_social->Services.GetGameServicesName());
    if (proposal.empty()) proposal = GamerIdRules::CorrectAlias(GamerIdUtil::GenerateRandomAlias(_random));
    CheckedField& alias = PopupView()->Alias();
    alias.Initialize(proposal, Bind<&ChangeGamerIdController::OnPlayerInputChanged>(this),
                     Bind<&ChangeGamerIdController::OnSubmit>(this));
    PopupHandler::OnShow();
    alias.Input().Focus();
}

void ChangeGamerIdController::OnPlayerInputChanged(const std::string& input) {
    const auto result = GamerIdRules::ValidateAlias(input);
    const bool isTooLong = result == GamerIdValidationResult::TooLong;
    // A name that is still too short isn't complained about while the player writes, since each
    // begins that way. OnSubmit does it.
    if (!isTooLong && result != GamerIdValidationResult::InvalidCharacters)
        return PopupView()->Alias().HideWarning();
    std::string corrected = GamerIdRules::CorrectAlias(input);
    // Both put the text in without notice, so the correction doesn't call this method again. A
    // name that is too long is told the limit; for the other case the warning names the characters
    // left out.
    isTooLong ? PopupView()->Alias().Correct(std::move(corrected), "IDS_GLOBAL_NAME_MAX_DESC")
              : PopupView()->Alias().LeaveOut(std::move(corrected));
}

void ChangeGamerIdController::OnSubmit() {
    const CheckedField& alias = PopupView()->Alias();
    // Only the length from below is left to check, as the other two faults are corrected while the
    // player writes.
    if (GamerIdRules::ValidateAlias(alias.Input().Text()) == GamerIdValidationResult::TooShort)
        return alias.ShowWarning("IDS_GLOBAL_NAME_MIN_DESC");
    Forget(Submit(alias.Input().Text()));
}

void ChangeGamerIdController::NewName() { PopupView()->Alias().SetText({}); }

void ChangeGamerIdCoppaController::OnShow() {
    PopupView()->Initialize({this, [this] { Forget(OnConfirm()); }}, CanClose());
    SetAction(PopupView()->RerollButton(), Bind<&ChangeGamerIdCoppaController::NewName>(this));
    // An earlier submit may have switched it off.
    PopupView()->RerollButton().SetInteractable(true);
    NewName();
    PopupHandler::OnShow();
}

Task<> ChangeGamerIdCoppaController::OnConfirm() {
    const Task<> submitting = Submit(_alias);
    // A submit that ended without a request is complete by now and leaves the button as it is.
    // During a request no other name may be rolled, or the view would show one that wasn't sent.
    if (!submitting.IsCompleted()) PopupView()->RerollButton().SetInteractable(false);
    return submitting;
}

void ChangeGamerIdCoppaController::NewName() {
    // Kept and shown in one step, so that OnConfirm submits the very name that the player sees.
    PopupView()->ShowName(_alias = GamerIdUtil::GenerateRandomAlias(_random));
}

}  // namespace Havrel
