#pragma once

#include <string>

#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The face of a chapter's node: its number, its stars, and a sign of a reward that waits.
class LivingWorldNodeCountText final : public Component {
public:
    static void Build(Builder<LivingWorldNodeCountText>& ui);

    void SetAmount(int count, int max, bool allowInsufficient) const;
    void SetCampaignNumberText(int number) const { _campaignNumberText->SetText(std::to_string(number)); }
    void ToggleClaimAnimation(bool enable) const { Activate(_claimAnimation, enable); }
    /// A location without a colour leaves it as it is.
    void SetStrokeColor(PseudoEnums::Location location) const;

private:
    Wired<Label> _text;
    Wired<Label> _campaignNumberText;
    Wired<GameObject> _claimAnimation;
    Wired<Image> _stroke;
};

}  // namespace Havrel
