#pragma once

#include "game/features/battle-view/hud/numbers/DamageIndicatorChoice.h"
#include "game/features/battle-view/hud/numbers/DamageIndicatorHandler.h"

namespace Havrel {

/// Where on the screen a character's numbers and labels appear, in pixels.
struct DamageIndicatorAnchorPoints {
    Vector2 NumberPosition;
    Vector2 LabelPosition;
    /// Of an enemy. The further back it stands, the less its numbers scatter.
    std::optional<int> Row;
};

/// The layer of all numbers and labels. It uses them again once they have faded.
class DamageIndicators final : public Component {
public:
    static constexpr float LabelAnimationDelay = 0.12f;

    void PlayNumberDamageAnimation(const DamageInfo& hit, const DamageIndicatorAnchorPoints& anchors);
    /// A moment later, so that the number comes first.
    void PlayLabelDamageAnimation(const DamageInfo& hit, const DamageIndicatorAnchorPoints& anchors,
                                  bool isGain);
    /// Ends when the label has faded. Only a group bonus shows its icon.
    Routine PlayPassiveAbilityLabelAnimation(DamageIndicatorAnchorPoints anchors, std::string key,
                                             SpriteBundledRef icon, bool isGroupBonus);

private:
    /// Where a number or a label has appeared, for as long as it shows.
    struct Line {
        Ref<DamageIndicatorHandler> Indicator;
        std::string Text;
        Vector2 Place;
        Vector2 Size;
        bool IsOnEnemy = false;
    };

    Ref<DamageIndicatorHandler> PlayLabel(Vector2 position, std::string text, LabelKind kind,
                                          const SpriteBundledRef* icon = nullptr);
    Routine PlayLabelLater(LabelKind kind, Vector2 position);
    Ref<DamageIndicatorHandler> Play(Vector2 position, const Rect& around, std::string text,
                                     const DamageIndicatorLook& look, const SpriteBundledRef* icon = nullptr);
    void FindRoom(Line& line, const Rect& around) const;

    std::vector<Ref<DamageIndicatorHandler>> _spare;
    std::vector<Line> _lines;
};

}  // namespace Havrel
