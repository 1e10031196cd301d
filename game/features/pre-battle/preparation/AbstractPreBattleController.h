#pragma once

#include <optional>

#include "data/ColorType.h"
#include "data/GameModeOutcomeSubTrigger.h"
#include "game/features/pre-battle/preparation/EnemyPreviews.h"
#include "game/features/pre-battle/selection/AbstractTeamSelectionController.h"
#include "models/characters/CharacterStrength.h"
#include "models/resources/BattleItemModel.h"

namespace Havrel {

class AbstractPreBattleModel;
class AbstractPreBattleView;
class ServerDispatcher;
class TutorialModel;
struct BattleStartResponse;
struct TeamsState;

/// The choice of a team for a battle, and the way from the start button into it: the cost, a word about a
/// team that is incomplete or too weak, the command, and its reply.
class AbstractPreBattleController : public AbstractTeamSelectionController {
public:
    /// Fills the screen, and lets it come in.
    void InitializePreBattle();

protected:
    /// The action, if any, runs when the server has let the battle start.
    AbstractPreBattleController(Context& context, AbstractPreBattleView& view, AbstractPreBattleModel& model,
                                Handler<> battleStartAction);

    // The steps of the initialisation, in their order
    virtual void PrepareTeam() {}
    virtual void ApplyTeamRequirements() = 0;
    /// With the requirements evaluated and the characters listed.
    virtual void FillScreen() = 0;

    virtual void UpdateEnergyResource() {}
    void ListCharacters() override;
    void OnCharacterInspected(const Character& character) override;
    void OnIntroAnimationDone() override;
    /// `NoColor` hides its gem.
    void ShowRecommendedColors(ColorType bossColor, ColorType bestColor) const;

    void SaveModifications() override;
    void SetRecommendedPlayerTeam() override;

    /// Who could still join without being recruited.
    virtual int GetGuestCount() const { return 0; }
    /// For the enemies that have nothing of their own.
    virtual CharacterStrength EnemyStrength() const;
    /// The tutorial asks no questions.
    virtual bool IsGuided() const { return false; }

    /// It ends in `OnBattleStarted`, in `OnStartBattleFailed` or in the battle.
    virtual void StartBattle() = 0;
    void OnStartBattleFailed() const;
    virtual void OnBattleStarted(const BattleStartResponse& response);
    virtual void GoToBattleContext() const { OpenBattle({}); }
    void OpenBattle(std::vector<BattleItemBattleViewPayload> battleItems) const;
    void TrackOutcome(GameModeOutcomeSubTrigger outcome) const;

    const Ref<ServerDispatcher> _dispatcher;
    const Ref<TutorialModel> _tutorial;
    EnemyPreviews _enemies;

private:
    void OnTeamsSaved(const std::shared_ptr<TeamsState>& teams);
    void GoToCharacterManagement(const std::string& characterUid);
    void LeaveCharacterManagement();
    void TryForceSortingForTutorial() const;

    void Tell(std::string text) const;
    void TellWhatIsMissing() const;
    void OnStartBattleClicked();
    void CheckDifficultyBeforeStartingBattle();
    bool IsBattleTooDifficult() const;
    void StartBattleAndWait();
    void SetWaiting(bool isWaiting) const;
    void SendSpendEnergyPlayLevelEvent(const BattleStartResponse& response) const;

    const Ref<AbstractPreBattleView> _view;
    const Ref<AbstractPreBattleModel> _model;
    const Handler<> _battleStartAction;
    bool _hasOpenedBattle = false;
};

/// Whether the player is warned: the enemies are ahead by more than that share of the team's power.
constexpr bool IsTooDifficult(int playerPower, int enemyPower, float ratio) noexcept {
    return enemyPower >= playerPower &&
           ratio * static_cast<float>(playerPower) < static_cast<float>(enemyPower - playerPower);
}

}  // namespace Havrel
