#pragma once

#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Tells that the villains' campaign has opened. The back key is its one answer too.
class VillainCampaignPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<VillainCampaignPopupView>& ui);

    void OnBackOut() override { Answer(0); }
};

}  // namespace Havrel
