#pragma once

#include <array>

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/badges/BadgeRules.h"

namespace Havrel {

/// Keeps an eye on all badges for those who show one.
class InGameNotificationController final : public IBadges {
public:
    explicit InGameNotificationController(Ref<Context> home);

    /// Once the home is there: has all shown, and begins to watch.
    void InitViews();

    InGameNotification Count(Badge badge) override { return CountBadge(badge, *_home); }

private:
    void ForgetGoneOffers() const;
    void Update();

    const Ref<Context> _home;
    std::array<InGameNotification, static_cast<std::size_t>(Badge::PlayerProfile) + 1> _counts;
    double _nextCount = 0;
};

}  // namespace Havrel
