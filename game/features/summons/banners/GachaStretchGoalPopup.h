/*
 * Declares the popup that GachaView opens and closes; whether it is open is kept only in its
 * object's active flag.
 */
#pragma once

#include "engine/ui/controls/Slider.h"
#include "game/features/summons/banners/GachaStretchGoalSlotInfo.h"

namespace Havrel {

class GachaModel;

/// All chests along one bar, over the banner screen.
class GachaStretchGoalPopup final : public Component {
public:
    static void Build(Builder<GachaStretchGoalPopup>& ui);

    // Takes what it shows once; later changes to the model need another call.
    void Open(const GachaModel& model);
    void Close() { GetGameObject()->SetActive(false); }
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }

private:
    void SetBarProgress(float current, float max, float firstStepAmount) const;

    Wired<Slider> _progressBar;
    std::vector<Wired<GachaStretchGoalSlotInfo>> _stretchGoalInfos;
};

}  // namespace Havrel
