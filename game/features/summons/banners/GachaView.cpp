/*
 * Shows the banners as cards in a carousel, with texts, prices, timers, badges and chest progress
 * for the one in front. Initialize rebuilds the cards and positions the carousel, whose selection
 * event sets _selected, refreshes the screen and reports the banner's id through
 * SelectedGachaChanged. Refresh can be repeated when the player's state changes, while a ticker
 * looks after what depends on the time. Cards, dots and _selected go by the same pointers as
 * _banners, so selection is tested by identity, and Clear drops them together.
 */
#include "game/features/summons/banners/GachaView.h"

#include "data/CurrencyRessource.h"
#include "data/GachaState.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/controls/Button.h"
#include "game/features/summons/banners/GachaColorizedElement.h"
#include "game/features/summons/banners/GachaStretchGoalPopup.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/carousels/InfiniteCarousel.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/notifications/InGameNotification.h"
#include "models/state/PlayerStateService.h"
#include "models/summons/GachaModel.h"

namespace Havrel {
namespace {

/// The carousel needs one on each side of that in front.
constexpr std::size_t FewestEntries = 3;

void ShowOrHide(TextComponent& text, std::string_view key) {
    key.empty() ? text.Hide() : text.SetLocalizationKey(key);
}

}  // namespace

void GachaView::OnCreated() {
    _infiniteCarousel->SelectedElementChanged += Bind<&GachaView::OnSelectedElementChanged>(this);
}

// The focus id may view a string that a listener of SelectedGachaChanged overwrites, as
// GachaController does, so it is read before the carousel gets its elements. An id that is not
// found gives the first entry.
void GachaView::Initialize(std::vector<GachaUtil::Banner> banners, std::string_view focusGachaId) {
    Clear();
    _banners = std::move(banners);
    // Comes after _banners is set, because the summon buttons are enabled only if there are
    // banners.
    SetIsSummoning(false);
    SetBlackCoverVisibility(false);
    ToggleChestButton(!_banners.empty());
    _stretchGoalPopup->Close();
    // Also keeps the loop below from running forever on an empty list.
    if (_banners.empty()) return HvLogger::LogError("GachaView.Initialize: No gacha events to display!");

    std::vector<GachaUtil::Banner> entries;
    // Whole rounds of the list are added: one banner gives three entries, two give four, and three
    // or more are taken once.
    while (entries.size() < FewestEntries)
        entries.insert(entries.end(), _banners.begin(), _banners.end());
    SetGachas(entries);

    std::vector<std::string> ids;
    int focus = 0;
    for (const auto& banner : entries) {
        // The last match wins: with banners A and B and the focus on B, the entries are A, B, A, B
        // and the focus is 3.
        if (banner->GachaID == focusGachaId) focus = static_cast<int>(ids.size());
        ids.push_back(banner->GachaID);
    }
    _infiniteCarousel->SetElements(ids);
    _infiniteCarousel->SetInitialPosition(focus);
}

void GachaView::SetGachas(std::span<const GachaUtil::Banner> entries) {
    for (const auto& banner : entries) {
        GachaItem& card = *_gachaItemList.emplace_back(
            Instantiate(TemplateOf<GachaItem>(), _infiniteCarousel->Content.Get()));
        card.Initialize(banner, *_context->GetBinding<IDatabaseService>());
        card.OddsInfoButtonPressed += {this, [this](const std::string& id) { OddsInfoButtonPressed(id); }};
    }
    // One dot for a banner, not for an entry, as repeated cards stand for the same banner.
    for (std::size_t i = 0; i < _banners.size(); ++i)
        _dots.Get();
}

void GachaView::OnSelectedElementChanged(const std::string& gachaId) {
    const auto found = std::ranges::find(_banners, gachaId, &GachaEvent::GachaID);
    if (found == _banners.end()) return;
    _selected = *found;
    ReselectGacha();
}

void GachaView::ReselectGacha() {
    // The context goes before the view does, whose banners may still be moving.
    if (!_selected || !_context) return;
    Refresh();
    SelectedGachaChanged(std::string(_selected->GachaID));
}

void GachaView::Refresh() const {
    const auto state = _context->GetBinding<PlayerStateService>()->Get<GachaState>();
    for (const auto& card : _gachaItemList) {
        card->SetGuaranteedSummonText(*state);
        // Repeated cards of the selected banner hold the same pointer, so all of them get the
        // button.
        card->SetOddsButtonEnabled(&card->Banner() == _selected.get());
    }
    for (std::size_t i = 0; i < _banners.size(); ++i)
        _dots.InUse()[i]->SetActiveState(_banners[i] == _selected);
    if (_selected) SetUpGacha(*_selected);
}

void GachaView::SetUpGacha(const GachaEvent& banner) const {
    ShowOrHide(*_title, banner.TitleLocKey);
    ShowOrHide(*_subtitle, banner.SubtitleLocKey);
    GachaColorizedElement::SetColors(*_glow, banner.GachaColor);
    SetupStretchGoalProgression(banner);
    // These depend on the clock and on what the player owns, so they are left to the ticker, which
    // Clear stops.
    _ticker->Run({_context.Get(), [this] { ShowPricesAndTimers(); }});
}

void GachaView::ShowPricesAndTimers() const {
    if (!_selected) return;
    const GachaEvent& banner = *_selected;
    const bool hasFreePull = GachaUtil::CanUseFreePull(*_context, banner);
    const GachaUtil::GachaCostPayload cost = GachaUtil::GetGachaCost(*_context, banner);
    hasFreePull
        ? _summon1CostText->SetLocalizationKey("IDS_GLOBAL_FREE_TITLE")
        : _summon1CostText->SetText(FontUtil::GetCostString(cost.Summon1Currency.get(), cost.Summon1Cost));
    _summon10CostText->SetText(FontUtil::GetCostString(cost.Summon10Currency.get(), cost.Summon10Cost));
    ShowTimers(banner, hasFreePull);
    ShowBadges(banner, hasFreePull);
}

void GachaView::ShowTimers(const GachaEvent& banner, bool hasFreePull) const {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    Activate(_gachaTimer, banner.DisplayGachaTimer);
    _gachaTimer->SetTimer(banner.ReviewBegin() - now, banner.ReviewBegin() - banner.PreviewEnd());
    // The countdown to the next free pull is shown only while none can be used.
    Activate(_freeGachaTimer, banner.HasFreePull && !hasFreePull);
    _freeGachaTimer->SetTimer(GachaUtil::GetResetAfter(banner, now) - now, TimeUtil::DaysToMsLong,
                              "IDS_CAP_FREE_TIMER_TITLE");
}

void GachaView::ShowBadges(const GachaEvent& banner, bool hasFreePull) const {
    const std::int64_t pulls =
        GachaUtil::UsesBasicCurrency(banner) ? GachaUtil::GetGachaPullAvailable(*_context, banner) : 0;
    // The single badge counts what full multi-summons leave over, plus a free pull. If
    // MultiSummonValue were 10, 23 pulls and a free one would give 3 + 1 = 4 here and 2 on the
    // other badge.
    _singleSummonNotification->SetUpNotification(
        {.CountNotifications = pulls % GachaUtil::MultiSummonValue + hasFreePull});
    _multiSummonNotification->SetUpNotification({.CountNotifications = pulls / GachaUtil::MultiSummonValue});
}

void GachaView::SetupStretchGoalProgression(const GachaEvent& banner) const {
    const auto goals = _context->GetBinding<GachaModel>();
    // The bar is that of one step, from the chest before.
    const int start = goals->ClaimedStretchGoalAmount();
    // With 20 as the claimed amount, the next chest at 50 and 35 opened, the bar shows 15 of 30. A
    // span of zero or less hides the element.
    const int span = goals->NextStretchGoalAmount() - start;
    _stretchGoalElement->SetActive(banner.IsUsedForStretchGoal && span > 0);
    _stretchGoalProgressBar->SetProgress(static_cast<float>(goals->NbTotalGachaOpened() - start),
                                         static_cast<float>(span));
    _chestGlow->SetActive(goals->CanOpenGachaChest());
    _chestAnimation->Play(goals->CanOpenGachaChest() ? "Available" : "Close");
}

void GachaView::SetIsSummoning(bool isSummoning) {
    _isSummoning = isSummoning;
    // It comes to light between the screens of a summon, which would cover what a touch has opened.
    _content->BlocksInput = !isSummoning;
    _summon1Button->SetInteractable(!isSummoning && !_banners.empty());
    _summon10Button->SetInteractable(!isSummoning && !_banners.empty());
}

void GachaView::ToggleChestButton(bool isInteractable) const {
    _chestButton->SetInteractable(isInteractable);
}

void GachaView::OpenStretchGoalPopup() const { _stretchGoalPopup->Open(*_context->GetBinding<GachaModel>()); }

void GachaView::OnSummonButtonPressed(int amount) {
    // Nothing is selected before the carousel has reported a banner, nor after Clear.
    if (_selected) SummonButtonPressed(std::string(_selected->GachaID), amount);
}

Routine GachaView::OnGainFocus() {
    // It is on top for a moment between the screens of a summon.
    if (!_isSummoning) ReselectGacha();
    co_yield TrackedView::OnGainFocus();
}

Routine GachaView::OnLeaveView() {
    Clear();
    co_return;
}

void GachaView::Clear() {
    _ticker->Stop();
    // The list is emptied before the objects go, so nothing can reach a destroyed card through it.
    for (const auto& card : std::exchange(_gachaItemList, {}))
        DestroyImmediate(card->GetGameObject());
    _dots.Clear();
    _banners.clear();
    _selected = nullptr;
}

void GachaView::OnBackOut() {
    // An open popup takes the back press first. Otherwise it goes to the bottom bar, except during
    // a summon, which cannot be left this way.
    if (_stretchGoalPopup->IsOpen()) return _stretchGoalPopup->Close();
    if (!_isSummoning && _context) _context->GetBinding<IBottomBar>()->OnBackTapped();
}

}  // namespace Havrel
