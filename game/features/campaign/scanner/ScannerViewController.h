#pragma once

#include <memory>
#include <string>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "core/tasks/Task.h"
#include "engine/loop/Coroutine.h"
#include "game/features/campaign/MapController.h"
#include "game/features/campaign/scanner/ScannerView.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/navigation/SingleView.h"

namespace Havrel {

class ChoiceNodeModel;
class Context;
class ScannerModel;
class ScannerService;

/// Spends a charge on a search. What the server finds is shown once both its reply and the end of the first
/// ripple have come.
class ScannerViewController final : public MapController, public IDisposable {
public:
    ScannerViewController(Ref<Context> context, Ref<ScannerModel> scannerModel,
                          Ref<ScannerService> scannerService);

    /// Without the feature there is no view.
    Routine LoadScannerView();
    void Dispose() override { _view.Close(); }

private:
    void InitializeView();
    void HideScannerView();
    void ShowScannerView();
    void PlayUnlockAnimation();
    void PlayOneChargeRecoveryAnimation();
    void OnScannerUpdated() const;
    void StartTimer();
    Routine UpdateTimer();

    void OnButtonPressed();
    void ShowWhenItUnlocks() const;
    Task<> Search();
    void OnReply(const std::string& activatedUid);
    void OnScannerChargeUsed();
    void ActivateAndDiscoverChoiceNode();
    void OnRarityRippleOverLandmark();
    void OnRarityRippleDone();
    Routine TellTutorial();
    void EndSearch();

    const Ref<ScannerModel> _scannerModel;
    const Ref<ScannerService> _scannerService;
    SingleView<ScannerView> _view;
    std::shared_ptr<Coroutine> _timerCoroutine;
    bool _isPressAnimationRunning = false;
    bool _isSearchingChoiceMissionOnServerSide = false;
    /// From the reply until it is shown.
    Ref<ChoiceNodeModel> _discoveredChoiceNodeModel;
};

}  // namespace Havrel
