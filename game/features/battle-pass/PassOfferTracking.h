#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "game/services/tracking/facades/CrmActionCompletedDi2Analytics.h"

namespace Havrel {

class Context;

/// Tells analytics what becomes of the offer of a pass, for one visit of the screen.
class PassOfferTracking {
public:
    explicit PassOfferTracking(Ref<Context> context) : _context(std::move(context)) {}

    /// The player has opened it.
    void Start();
    /// Each id counts once.
    void AddClick(const std::string& id);
    /// Also where it was never opened. After a purchase, nothing is cancelled any more.
    void Cancel() const;
    void Complete();

private:
    void SendCrmCompleteEvent(Tracked::CrmActionCompleteState state) const;

    const Ref<Context> _context;
    Tracked::UUID _triggerUuid;
    std::int64_t _actionStartTicks = 0;
    std::vector<Tracked::CrmUserInteraction> _userInteractions;
    bool _purchaseCompleted = false;
};

}  // namespace Havrel
