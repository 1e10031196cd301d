#pragma once

#include <string_view>

#include "data/analytics/AnalyticsModel.h"

namespace Havrel {

/// The milestones that marketing is told of.
namespace AdjustToken {
inline constexpr std::string_view TutorialEnd = "q7m2xk";
inline constexpr std::string_view CompleteRecruitPass = "r8n3vj";
inline constexpr std::string_view PVP = "h5c6ly";
}  // namespace AdjustToken

/// Reports the install, and what became of it, to the service that attributes installs to campaigns.
class IAdjustService {
public:
    virtual ~IAdjustService() = default;

    virtual void Initialize(const AnalyticsModel& model) = 0;
    virtual void TrackEvent(std::string_view eventToken) = 0;
};

}  // namespace Havrel
