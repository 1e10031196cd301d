#pragma once

#include <string>

#include "core/events/Event.h"
#include "data/LivingWorldNodeType.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/progress/AmountPicker.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

struct Mission;

/// Lets the player choose how often to win a mission without playing it, and shows what that has brought. Its
/// owner activates it, sends the command and hides it again.
class AutoWinPanel final : public Component {
public:
    /// Hidden. It covers its parent, and lies over the bars and a mission's popup.
    static void Build(Builder<AutoWinPanel>& ui);

    /// It asks to be hidden.
    Event<> Backout;
    /// With the number of wins. Those who listen are dropped when it closes.
    Event<int> AutoWinPressed;

    /// The rewards of the item that is being located come first.
    void Show(const Mission& mission, int autoWinsRemaining, std::string itemUidBeingLocated,
              LivingWorldNodeType nodeType);
    void UpdatePanelWithRewards(int autoWinsRemaining, const AmountsByUid& resourceDeltas);
    void Close();

    void OnCreated() override;
    void OnDisabled() override;

private:
    static constexpr float DelayBetweenRewards = 0.25f;

    void OnAutoWinPressed() { AutoWinPressed(_autoWinAmount); }
    void OnAutoWinAmountChanged(float value);
    void SetUpDisplay(int autoWinsRemaining, int amount);
    void UpdateDisplay() const;
    void ShowRewards(const AmountsByUid& resourceDeltas);

    Wired<Button> _autoWinButton;
    Wired<TextComponent> _autoWinButtonText;
    Wired<AmountPicker> _autoWinBar;
    Wired<RewardTiles> _rewards;
    Wired<GameObject> _noRewardsText;

    int _autoWinAmount = 0;
    int _autoWinsRemaining = 0;
    int _battleCost = 0;
    std::string _itemUidBeingLocated;
    LivingWorldNodeType _livingWorldNodeType{};
};

}  // namespace Havrel
