/*
 * Gives the shared event screen its variant for challenges: the top bar shows the challenge token,
 * whichever event is passed in.
 */
#pragma once

#include "game/features/events/maps/BaseEventView.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class MissionHubEvent;

class ChallengeEventView final : public BaseEventView {
public:
    static void Build(Builder<ChallengeEventView>& ui);

private:
    TopBarResourceEnum ShownResource(const MissionHubEvent&) const override {
        return TopBarResourceEnum::ChallengeToken;
    }
};

}  // namespace Havrel
