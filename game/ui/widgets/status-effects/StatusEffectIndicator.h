#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class StatusEffect;
struct StatusEffectConfig;

/// The icon of one buff or debuff, with the turns that it has left. Tooltips add its title and description.
class StatusEffectIndicator final : public Component {
public:
    static void Build(Builder<StatusEffectIndicator>& ui);

    void Init(std::shared_ptr<StatusEffect> effect, const StatusEffectConfig& config, bool withTitle,
              bool withDescription);
    /// The turns that the effect has left by now.
    void UpdateTurnCounter() const;
    const std::shared_ptr<StatusEffect>& Data() const noexcept { return _data; }

private:
    Wired<Image> _frame;
    Wired<ImageComponent> _icon;
    Wired<TextComponent> _turnCounter;
    Wired<GameObject> _texts;
    Wired<TextComponent> _title;
    Wired<TextComponent> _description;
    std::shared_ptr<StatusEffect> _data;
};

}  // namespace Havrel
