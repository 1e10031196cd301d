#pragma once

#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/economy/summons/SummonService.h"

namespace Havrel {

class GachaModel;
class GachaView;

/// Runs the banner screen: it starts summons, opens chests and odds, and keeps the bars in step.
class GachaController final : public Trackable {
public:
    GachaController(Ref<Context> context, Ref<GachaView> view);

    Event<> LeaveGachaPressed;
    /// The reply has been applied, and the screen is covered. It stays blocked until `ReturnToBanners`.
    Event<GachaResults> SummonServerResponseReceived;

    void Initialize(std::string_view focusGachaId);
    /// The preparation runs only if the summon is sent, just before.
    void SummonLastGacha(const Handler<>& preparation);
    void ReturnToBanners();

private:
    void OnLeaveGachaPressed();
    void OnSelectedGachaChanged(const std::string& gachaId);
    void OnOddsInfoButtonPressed(const std::string& gachaId) const;
    void OnSummonButtonPressed(const std::string& gachaId, int amount) {
        SummonGacha(gachaId, amount, nullptr);
    }
    void SummonGacha(std::string gachaId, int amount, const Handler<>* preparation);
    Task<> Summon(GachaUtil::Banner banner, int amount, bool isSubsequent);
    void OnChestButtonPressed();
    Task<> OpenChest();
    void ShowBanners();
    void UpdateGachaStateModel();
    GachaUtil::Banner FindBanner(std::string_view gachaId) const;

    const Ref<Context> _context;
    const Ref<GachaView> _gachaView;
    const Ref<GachaModel> _gachaModel;
    const Ref<SummonService> _summons;
    std::string _focusGachaId;
};

}  // namespace Havrel
