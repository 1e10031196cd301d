#pragma once

#include "support/time/TimeSpan.h"

namespace OvrinNet {

/// How long an entry is kept. The values are sums of the bits `Disk` and `Permanent`.
enum class Persistence {
    None = 0,
    Session = 1,
    Disk = 2,
    DiskTemporary = 2,
    Permanent = 4,
    DiskPermanent = 6
};

/// Whose an entry is.
enum class Scope { None, User, Device };

/// When an entry may answer in the server's place: always, or only while the request has to wait.
enum class LoadCondition { None, OnSend, OnThrottled };

/// The rule by which something is cached. A response names its own as `static constexpr Cacheable`.
struct CacheBehavior {
    bool IsOnDisk() const noexcept { return Has(Persistence::Disk); }
    bool IsPermanent() const noexcept { return Has(Persistence::Permanent); }

    OvrinNet::Persistence Persistence = OvrinNet::Persistence::None;
    OvrinNet::Scope Scope = OvrinNet::Scope::None;
    OvrinNet::LoadCondition LoadCondition = OvrinNet::LoadCondition::None;
    /// The lifetime of an entry; 0 for no limit.
    TimeSpan Time{};
    /// How often its cycle observer runs; 0 for never.
    TimeSpan Cycle{};

private:
    bool Has(OvrinNet::Persistence bit) const noexcept {
        return (static_cast<int>(Persistence) & static_cast<int>(bit)) != 0;
    }
};

}  // namespace OvrinNet
