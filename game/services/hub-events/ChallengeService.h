#pragma once

#include <memory>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "data/ChallengeEventAutoWinResponse.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/hub-events/HubEventKinds.h"

namespace Havrel {

class Context;
class Spending;
class UpsellService;

/// Wins the missions of challenges without their being played.
class ChallengeService final : public Trackable {
public:
    ChallengeService(Ref<Context> root, Ref<Spending> spending, Ref<UpsellService> upsells)
        : _root(std::move(root)), _spending(std::move(spending)), _upsells(std::move(upsells)) {}

    /// Each win costs what a start does. The reply is applied even when the event has expired by then.
    Task<Receipt> AutoWin(std::shared_ptr<ChallengeHubEvent> challenge, int missionIndex, int amount);

private:
    Receipt ApplyAutoWin(const ChallengeEventAutoWinResponse& reply, ChallengeHubEvent& challenge,
                         int missionIndex);

    const Ref<Context> _root;
    const Ref<Spending> _spending;
    const Ref<UpsellService> _upsells;
};

}  // namespace Havrel
