#pragma once

#include <memory>
#include <string>

#include "serialization/loose/LooseValue.h"
#include "support/bytes/Guid.h"

namespace Havrel {

struct FimbrelEvent;
struct ScheduledEvent;

enum class TemporalType { Unknown, Campaign, Experiment };

/// The parts of a tracking id. Unless it has exactly three, all of it is the second.
struct FimbrelEventTrackingInfo {
    std::string TemporalOnlineOptionKey;
    std::string ScheduleTrackingId;
    std::string EventOnlineOptionKey;
};

/// Makes events of what the server has scheduled. One of a kind that this client doesn't know is null; so is,
/// with a warning, one that can't be read. Whether an event makes sense, `HvFimbrelEvent::IsValid` tells.
class FimbrelHelper {
public:
    static std::shared_ptr<FimbrelEvent> FromScheduledEvent(const ScheduledEvent& scheduled);
    /// Without any times.
    static std::shared_ptr<FimbrelEvent> CreateEvent(const Guid& typeId, std::string name,
                                                     const LooseValue& value);

    // An event without its schedule, as "Type", "Name" and "Value"
    static LooseValue ToPayload(const FimbrelEvent& event);
    static std::shared_ptr<FimbrelEvent> FromPayload(const LooseValue& payload);

    static TemporalType GetTemporalType(const FimbrelEvent& event) noexcept;
    static FimbrelEventTrackingInfo GetTrackingInfo(const FimbrelEvent& event);
};

}  // namespace Havrel
