#pragma once

#include <optional>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/features/Features.h"
#include "support/time/TimeSpan.h"

namespace Havrel {

class IDatabaseService;
struct ResourceState;

/// The model knows `Locked`, `Ready` and `CooldownIdle`; the rest are animations between these.
enum class ScannerState {
    Locked,
    UnlockTransition,
    Ready,
    UseCharge,
    SearchingLoop,
    FindToReadyTransition,
    FindToCooldownTransiton,
    CooldownIdle,
    PressDuringCooldown,
    RecoverOneCharge
};

/// The device that spends its charges to open choice nodes. They refill one by one.
class ScannerModel : public Trackable {
public:
    explicit ScannerModel(Ref<const IDatabaseService> database) : _database(std::move(database)) {}

    void Initialize() noexcept { _state = ScannerState::Locked; }
    void UpdateUnlockRequirement(int sectorIndex, std::optional<int> missionIndex) noexcept;
    int SectorRequiredToUnlock() const noexcept { return _sectorRequired; }
    std::optional<int> MissionRequiredToUnlock() const noexcept { return _missionRequired; }

    static int GetCurrentCharges(const ResourceState& resources);
    /// Without capacity it is locked.
    void UpdateCharges(const ResourceState& resources, int maxCapacity);

    ScannerState State() const noexcept { return _state; }
    int MaxCapacity() const noexcept { return _maxCapacity; }
    int NbCharges() const noexcept { return _charges; }
    bool HasCharges() const noexcept { return _charges > 0; }
    bool IsActive() const noexcept { return _state != ScannerState::Locked; }
    bool CanBeUsed() const noexcept { return IsActive() && HasCharges(); }
    /// Negative once that time has passed.
    TimeSpan GetTimeUntilFull(const ResourceState& resources) const;

private:
    Ref<const IDatabaseService> _database;
    ScannerState _state = ScannerState::Locked;
    int _maxCapacity = 0;
    int _charges = 0;
    int _sectorRequired = 0;
    std::optional<int> _missionRequired;
};

}  // namespace Havrel
