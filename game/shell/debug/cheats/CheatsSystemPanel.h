/*
 * Declares a debug panel whose labels, code input and button handlers stay private, with the
 * static Build and two lifecycle overrides as its public face.
 */
#pragma once

#include "game/shell/debug/cheats/CheatsPanel.h"

namespace Havrel {

/// Who and where the client is, and buttons that act at once on the root's services.
class CheatsSystemPanel final : public CheatsPanel {
public:
    // CheatsView adds the panel through its builder and puts it behind the last tab, System.
    static void Build(Builder<CheatsSystemPanel>& ui);

    void OnStarted() override;
    void OnUpdate() override;

private:
    void OnRebootstrap();
    void OnRebootstrapSkipLocalization();
    void TestRateLimit(bool withMatchmaking);
    void OnRateAppPressed();
    void OnGeneratePromoCode();
    void OnWriteAllAnalyticEvents();
    void OnOpenSupportConversation();
    void OnTriggerLocalNotificationPermissionPressed();
    void OnSendLocalNotificationPressed();
    void OnRedeemPressed();
    void TogglePerformanceHUD();
    void ToggleBattleCheatsHvLogo();
    void FlushCachedAssetMemory();
    // Const, so it can't rewire the label fields, only act on the labels they point at.
    void UpdateSwitchLabels() const;

    Wired<Label> _facts;
    Wired<Label> _clocks;
    Wired<Label> _notifications;
    Wired<Label> _logoLabel;
    Wired<Label> _localNotificationLabel;
    Wired<InputField> _redeemCodeInput;
};

}  // namespace Havrel
