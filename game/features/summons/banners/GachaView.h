#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "engine/animation/ClipPlayer.h"
#include "game/features/summons/banners/GachaItem.h"
#include "game/features/summons/banners/GachaStretchGoalPopup.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/carousels/CarouselDot.h"
#include "game/ui/widgets/carousels/InfiniteCarousel.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

/// The banners side by side, with the prices of the one in front and the way to the next chest.
class GachaView final : public TrackedView, public IInjectableComponent {
public:
    static void Build(Builder<GachaView>& ui);

    // With the id of a banner, the first also with the number of pulls
    Event<std::string, int> SummonButtonPressed;
    Event<std::string> SelectedGachaChanged;
    Event<std::string> OddsInfoButtonPressed;
    Event<> ChestButtonPressed;

    void Initialize(std::vector<GachaUtil::Banner> banners, std::string_view focusGachaId);
    /// Prices, badges, guarantees and chest, from the player's state.
    void Refresh() const;
    /// As if the banner in front had just come there.
    void ReselectGacha();

    /// From the press until the results have been left. The buttons and the back key do nothing meanwhile.
    bool IsSummoning() const noexcept { return _isSummoning; }
    void SetIsSummoning(bool isSummoning);
    void SetBlackCoverVisibility(bool isVisible) const { _blackCover->SetActive(isVisible); }
    void ToggleChestButton(bool isInteractable) const;
    void OpenStretchGoalPopup() const;

    void Inject(IServiceProvider& services) override { Fill(services, _context); }
    void OnCreated() override;
    Routine OnGainFocus() override;
    Routine OnLeaveView() override;
    void OnBackOut() override;

private:
    void Clear();
    void OnSummonButtonPressed(int amount);
    void OnSelectedElementChanged(const std::string& gachaId);
    void SetGachas(std::span<const GachaUtil::Banner> entries);
    void SetUpGacha(const GachaEvent& banner) const;
    void ShowPricesAndTimers() const;
    void ShowTimers(const GachaEvent& banner, bool hasFreePull) const;
    void ShowBadges(const GachaEvent& banner, bool hasFreePull) const;
    void SetupStretchGoalProgression(const GachaEvent& banner) const;

    Wired<GameObject> _glow;
    Wired<TextComponent> _title;
    Wired<CanvasGroup> _content;
    Wired<TextComponent> _subtitle;
    Wired<TimerComponent> _gachaTimer;
    Wired<InfiniteCarousel> _infiniteCarousel;
    Wired<GameObject> _stretchGoalElement;
    Wired<NumericProgressBarComponent> _stretchGoalProgressBar;
    Wired<Button> _chestButton;
    Wired<ClipPlayer> _chestAnimation;
    Wired<GameObject> _chestGlow;
    Wired<TimerComponent> _freeGachaTimer;
    Wired<Button> _summon1Button;
    Wired<Button> _summon10Button;
    Wired<TextComponent> _summon1CostText;
    Wired<TextComponent> _summon10CostText;
    Wired<InGameNotificationBlip> _singleSummonNotification;
    Wired<InGameNotificationBlip> _multiSummonNotification;
    Wired<GachaStretchGoalPopup> _stretchGoalPopup;
    Wired<GameObject> _blackCover;
    Wired<Ticker> _ticker;

    Ref<Context> _context;
    /// Each once.
    std::vector<GachaUtil::Banner> _banners;
    GachaUtil::Banner _selected;
    std::vector<Ref<GachaItem>> _gachaItemList;
    ChildPool<CarouselDot> _dots;
    bool _isSummoning = false;
};

}  // namespace Havrel
