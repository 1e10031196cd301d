#pragma once

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class BattleModel;

/// The end of a guild raid: a card for each tier that the player has reached.
class GuildRaidBossBattleResultScreen final : public Component {
public:
    static void Build(Builder<GuildRaidBossBattleResultScreen>& ui);

    /// With the name of the feature to go to.
    Event<std::string> ContextualButtonPressed;
    Event<> ExitButtonPressed;

    void Init(std::shared_ptr<const BattleModel> battle);

private:
    Routine ShowResults(std::shared_ptr<const BattleModel> battle);
    void OnRosterPressed() { ContextualButtonPressed("Roster"); }

    Wired<TextComponent> _resultTitle;
    Wired<TextComponent> _resultSubTitle;
    Wired<RectTransform> _damageLayoutGroup;
};

}  // namespace Havrel
