/*
 * Connects the banner view with the summon service, the gacha model and the bars. Initialize sets
 * the back action and has the banners shown, after which the view's events drive it. A summon runs
 * from SummonGacha, which checks the banner and the funds, to the coroutine Summon, which waits
 * for the reply and either hands the characters on or returns to the banners. The view's summoning
 * flag is the shared lock: while it is set, new banner lists and the back button are ignored.
 */
#include "game/features/summons/banners/GachaController.h"

#include "data/GachaState.h"
#include "data/TutorialViewEnum.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/logging/HvLogger.h"
#include "game/features/summons/banners/GachaView.h"
#include "game/features/summons/odds/GachaOddsInfoPopup.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/bars/GetGachaTopBarResource.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "models/state/PlayerStateService.h"
#include "models/summons/GachaModel.h"
#include "models/tutorial/ITutorial.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/LetterCase.h"

namespace Havrel {

// Members are initialised in the order of the header, so _context must stay declared first: the
// parameter has been moved from, and the bindings come from the member.
GachaController::GachaController(Ref<Context> context, Ref<GachaView> view)
    : _context(std::move(context)),
      _gachaView(std::move(view)),
      _gachaModel(_context->GetBinding<GachaModel>()),
      _summons(_context->GetBinding<SummonService>()) {
    _gachaView->SummonButtonPressed += Bind<&GachaController::OnSummonButtonPressed>(this);
    _gachaView->SelectedGachaChanged += Bind<&GachaController::OnSelectedGachaChanged>(this);
    _gachaView->OddsInfoButtonPressed += Bind<&GachaController::OnOddsInfoButtonPressed>(this);
    _gachaView->ChestButtonPressed += Bind<&GachaController::OnChestButtonPressed>(this);
    // Also for the reply to what an earlier visit has sent.
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<GachaState>(
        {this, [this](const std::shared_ptr<GachaState>&) { UpdateGachaStateModel(); }});
}

void GachaController::Initialize(std::string_view focusGachaId) {
    _context->GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton,
         .BackAction = Bind<&GachaController::OnLeaveGachaPressed>(this)});
    // The focus and the cleared flag below must be in place before ShowBanners can run, which
    // reads the one and gives up on the other.
    _focusGachaId = focusGachaId;
    // A link may lead from the middle of a summon to another banner, in the same view.
    _gachaView->SetIsSummoning(false);
    _context->GetBinding<FimbrelService>()->Follow(Bind<&GachaController::ShowBanners>(this));
    if (const auto tutorial = _context->TryGetBinding<ITutorial>())
        tutorial->OnEnterView(TutorialViewEnum::GachaView);
}

void GachaController::ShowBanners() {
    // Those of a summon are shown until it is over.
    if (_gachaView->IsSummoning()) return;
    _gachaView->Initialize(GachaUtil::GetFilteredGachaEvents(*_context), _focusGachaId);
    UpdateGachaStateModel();
}

void GachaController::UpdateGachaStateModel() {
    // The model comes first because the view reads its chest progress from it in Refresh.
    _gachaModel->ApplyStateData(*_context->GetBinding<PlayerStateService>()->Get<GachaState>());
    _gachaView->Refresh();
}

GachaUtil::Banner GachaController::FindBanner(std::string_view gachaId) const {
    auto banner = GachaUtil::GetGachaEventById(*_context, gachaId);
    if (!banner) HvLogger::LogError("Null Gacha Event");
    return banner;
}

void GachaController::OnLeaveGachaPressed() {
    if (!_gachaView->IsSummoning()) LeaveGachaPressed();
}

void GachaController::OnSelectedGachaChanged(const std::string& gachaId) {
    // Remembered so that a later ShowBanners opens on the banner the player has moved to.
    _focusGachaId = gachaId;
    const auto topBar = _context->GetBinding<ITopBar>();
    topBar->TogglePortrait(false);
    topBar->ShowBar();
    // The way back from another screen restores the bar as a summon had left it, which may have failed since.
    RuntimeHook::ExecuteNextFrame({this, [this] {
                                       // Checked again in that frame, as a summon may have begun
                                       // in between and hidden the bar.
                                       if (!_gachaView->IsSummoning())
                                           _context->GetBinding<IBottomBar>()->ShowBar();
                                   }});
    const auto banner = FindBanner(gachaId);
    if (!banner) return;
    const auto& currency = banner->GachaCurrency.Reference();
    topBar->SetTopBarResources(TopBarResourceEnum::None,
                               GachaUtil::GetGachaTopBarResource(currency ? currency->Uid : ""),
                               TopBarResourceEnum::Gems);
    _context->GetBinding<GameInteractionDi2Analytics>()->SendGachaChangedEvent(ToLower(gachaId));
}

void GachaController::OnOddsInfoButtonPressed(const std::string& gachaId) const {
    if (auto banner = GachaUtil::GetGachaEventById(*_context, gachaId))
        ShowGachaOddsInfoPopup(*_context, std::move(banner));
}

// Repeats the banner and amount that Summon has stored in the model, so CurrentGacha must be set
// by then.
void GachaController::SummonLastGacha(const Handler<>& preparation) {
    SummonGacha(_gachaModel->CurrentGacha->GachaID, _gachaModel->CurrentGachaAmount, &preparation);
}

// The banner is looked up again by id, since it may have gone from the list. A non-null
// preparation also marks the summon as subsequent; it runs before the coroutine is started, so the
// pointer need not outlive this call.
void GachaController::SummonGacha(std::string gachaId, int amount, const Handler<>* preparation) {
    auto banner = FindBanner(gachaId);
    if (!banner) return ShowBanners();
    if (!_summons->CheckHasEnough(*banner, amount)) return;
    if (preparation) (*preparation)();
    Forget(Summon(std::move(banner), amount, preparation != nullptr));
}

// Takes the banner by value so that the coroutine keeps it alive across the wait. The view is
// locked before the request, so its buttons cannot start a second summon meanwhile.
Task<> GachaController::Summon(GachaUtil::Banner banner, int amount, bool isSubsequent) {
    _gachaView->SetIsSummoning(true);
    _context->GetBinding<IBottomBar>()->HideBar();
    _gachaModel->CurrentGacha = banner;
    _gachaModel->CurrentGachaAmount = amount;

    SummonReceipt receipt = co_await _summons->Summon(*banner, amount, isSubsequent);
    // No characters counts as a failed summon: the banners come back and
    // SummonServerResponseReceived is not raised.
    if (receipt.PulledCharacters.empty()) co_return ReturnToBanners();
    _gachaView->SetBlackCoverVisibility(true);
    SummonServerResponseReceived(std::move(receipt.PulledCharacters));
}

// Undoes what Summon has set: the cover, the lock and the hidden bar. The reselect then leads to
// OnSelectedGachaChanged, which sets the top bar for the banner again.
void GachaController::ReturnToBanners() {
    _gachaView->SetBlackCoverVisibility(false);
    _gachaView->SetIsSummoning(false);
    _context->GetBinding<IBottomBar>()->ShowBar();
    // A view that is still covered by another sets the top bar when it has the focus again.
    if (_gachaView->IsActive()) _gachaView->ReselectGacha();
}

void GachaController::OnChestButtonPressed() {
    _gachaModel->CanOpenGachaChest() ? Forget(OpenChest()) : _gachaView->OpenStretchGoalPopup();
}

Task<> GachaController::OpenChest() {
    // The button stays off until the reply, so a second tap cannot send another claim.
    _gachaView->ToggleChestButton(false);
    co_await _summons->OpenGachaChest();
    _gachaView->ToggleChestButton(true);
}

}  // namespace Havrel
