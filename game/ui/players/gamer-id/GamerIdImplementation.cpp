/*
 * Opens the popups around a player's name for callers that know them through `IGamerIdNavigation`.
 * Each method fetches the services it needs from the root context when it is called, puts together
 * what the popup shows, and returns without waiting for the player. Answers come back later
 * through the `Change` that was passed in, the report's `Send` or `onAnswered`.
 */
#include "game/ui/players/gamer-id/GamerIdImplementation.h"

#include "data/ResourceData.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/players/gamer-id/ChangeGamerIdControllers.h"
#include "game/ui/players/reports/ReportController.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

constexpr auto Localize = LocalizationUtil::Localize;

/// By `GamerIdErrorType`.
constexpr std::string_view ErrorKeys[] = {
    "IDS_GLOBAL_NAME_ERROR_MAXEDIT_DESC",  "IDS_GLOBAL_NAME_FORBIDDEN_DESC",
    "IDS_GLOBAL_ERROR_INVALID_DESC",       "IDS_GLOBAL_ID_POP_BURNT_DESC",
    "IDS_SOCIAL_MOD_POP_NAME_PLAYER_DESC", "IDS_GLOBAL_NAME_ERROR_IDENTICAL_DESC",
    "IDS_BOOT_ERROR_BADCONNECT_DESC"};

}  // namespace

// `_root` goes in twice: first as an argument of `ShowPopup` itself, then for the controller's
// constructor, which takes the root and the change.
void GamerIdImplementation::ShowChangeGamerIdView(Change change) {
    _root->GetBinding<NavigationManager>()->ShowPopup<ChangeGamerIdController>(_root, _root,
                                                                               std::move(change));
}

void GamerIdImplementation::ShowChangeGamerIdCoppaView(Change change) {
    _root->GetBinding<NavigationManager>()->ShowPopup<ChangeGamerIdCoppaController>(_root, _root,
                                                                                    std::move(change));
}

void GamerIdImplementation::ShowReportGamerIdView(Ref<PlayerInfo> player) {
    const auto social = _root->GetBinding<SocialManager>();
    // Captures by value, because the form calls this when the player sends it, long after this
    // method has returned.
    const auto send = [social, player](std::string category, std::string information) {
        return social->GetManager<GamerIdManager>().ReportGamerId(
            {player->GamerId().AsWritten(), player->AccountId, std::move(category), std::move(information)});
    };
    // With `ConfirmsDropped` set, a dropped report gets the usual message and closes the form. The
    // default would leave it open without a word.
    ShowReportPopup(*_root,
                    {.Summary = social->Players.NameOf(*player), .Send = send, .ConfirmsDropped = true});
}

// The error's value is the index into `ErrorKeys`, so enum and array must keep the same order and
// length. Value 3, for example, picks "IDS_GLOBAL_ID_POP_BURNT_DESC", and a value above 6 would
// read past the end.
void GamerIdImplementation::ShowError(GamerIdErrorType error) {
    ModalConfirmPopupInfo info{
        .Title = Localize(error == GamerIdErrorType::Refused ? "IDS_SOCIAL_MOD_POP_NAME_PLAYER_TITLE"
                                                             : "IDS_BOOT_ERROR_TITLE"),
        .Description = Localize(ErrorKeys[static_cast<int>(error)]),
        .ButtonText = Localize("IDS_GLOBAL_OK_BTN")};
    // In the tutorial the message moves to a layer of its own. Otherwise `LayerOverride` keeps its
    // default.
    if (_root->GetBinding<TutorialModel>()->IsInTutorial())
        info.LayerOverride = GameConstants::OverLoadingPopupLayer;
    ShowConfirmModal(*_root->GetBinding<NavigationManager>(), std::move(info));
}

// Each of the two callbacks keeps its own copy of `onAnswered`, since they run after this method
// has returned. Confirming answers true, backing out false.
void GamerIdImplementation::ShowRenamePurchaseConfirmation(Handler<bool> onAnswered) {
    const GamerIdPurchaseHandler& purchase =
        _root->GetBinding<SocialManager>()->GetManager<GamerIdManager>().Purchase;
    const auto currency =
        _root->GetBinding<IDatabaseService>()->Get<ResourceData>(purchase.GetRenameGamerIdResourceUid());
    // Decides the button's text: a cost of 50 is written together with its currency, while 0 gives
    // the word for free.
    const int cost = purchase.GetRenameGamerIdCost();
    ShowConfirmModal(*_root->GetBinding<NavigationManager>(),
                     {.Title = Localize("IDS_GLOBAL_ID_POP_CONFIRM_TITLE"),
                      .Description = Localize("IDS_GLOBAL_ID_POP_CONFIRM_DESC"),
                      .ButtonText = cost > 0 ? FontUtil::GetCostString(currency.get(), cost)
                                             : Localize("IDS_GLOBAL_FREE_TITLE"),
                      .ConfirmCallback = [onAnswered] { onAnswered(true); },
                      .BackOutCallback = [onAnswered] { onAnswered(false); }});
}

}  // namespace Havrel
