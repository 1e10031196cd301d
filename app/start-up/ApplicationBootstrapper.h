#pragma once

#include <memory>
#include <string>

#include "app/ClientOptions.h"
#include "core/routines/Routine.h"
#include "engine/application/ApplicationOptions.h"
#include "game/services/app-core/start-up/IStartUp.h"

namespace Brannoc {
class BootStep;
class Bootstrapper;
}  // namespace Brannoc

namespace Havrel {

class Root;
class SplashScreenView;

/// Brings the client up, and up again: each attempt makes a root and runs the boot steps in it. One that
/// fails is followed by a restart, which every third time waits for the player.
class ApplicationBootstrapper final : public Trackable, public IStartUp {
public:
    static constexpr int BootstrapConsecutiveAttempts = 3;
    static constexpr double RestartDelay = 5;

    explicit ApplicationBootstrapper(ClientOptions options);
    ~ApplicationBootstrapper() override;

    /// Loads the boot scene, and then begins the first attempt.
    void Start();

    bool BootstrapIsDone() const override { return _isDone; }
    int BootstrapAttemptNb() const override { return _attempt; }
    float ComputeBootstrapProgress() const override;
    void ReBootstrap() override;
    void CatchUp() override;
    bool IsBehind() const override { return _isBehind; }
    bool IsCatchingUp() const override;
    Task<> RunReloginBootstrap() override;
    void FaultBootstrap() override;

    /// A step's name as analytics has it: "InitDi2Analytics" is "_init_di2_analytics".
    static std::string ToEventName(std::string_view stepName);

private:
    Routine LoadBootSceneAndBegin();
    void InitializeBootstrap();
    void ShowSplash();
    void ExecuteBootstrap();
    void ReportStep(const BootStep& step, bool success) const;
    void OnSucceeded();
    void OnFaulted(const BootStep* step, const std::exception_ptr& failure);
    void CleanUp();
    bool CanShowErrorPopup() const;
    Task<> RestartLater();
    Routine RestartWhenConnected();
    Routine Restart();

    const ClientOptions _options;
    std::unique_ptr<Root> _root;
    Ref<SplashScreenView> _splash;
    std::shared_ptr<Bootstrapper> _runner;
    std::shared_ptr<Bootstrapper> _relogin;
    LoadingPriority _savedPriority = LoadingPriority::BelowNormal;
    int _attempt = 0;
    bool _isDone = false;
    bool _isRestarting = false;
    bool _isBehind = false;
};

}  // namespace Havrel
