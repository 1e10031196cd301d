#pragma once

#include "game/features/battle-view/board/BlockGameBoard.h"
#include "game/features/battle-view/board/GridInput.h"
#include "game/features/battle-view/hud/BattleSpeedUi.h"
#include "game/features/battle-view/hud/InBattleObjectiveHeader.h"
#include "game/features/battle-view/hud/items/BattleItemTargetView.h"
#include "game/features/battle-view/hud/items/BattleViewBattleItemButton.h"
#include "game/features/battle-view/hud/menus/PauseMenu.h"
#include "game/features/battle-view/hud/numbers/DamageIndicators.h"
#include "game/features/battle-view/hud/overlays/BattleComboHandler.h"
#include "game/features/battle-view/hud/overlays/BlackScreenIntroduction.h"
#include "game/features/battle-view/hud/overlays/BossIntroOverlay.h"
#include "game/features/battle-view/hud/overlays/InputBlockMarkers.h"
#include "game/features/battle-view/hud/speech/SpeechBubbleView.h"
#include "game/features/battle-view/hud/teams/EnemyTeamView.h"
#include "game/features/battle-view/hud/teams/PlayerTeamView.h"
#include "game/features/battle-view/results/BattleResultScreens.h"
#include "game/features/battle-view/stage/IBattleHud.h"
#include "game/features/battle-view/stage/RaidBossStunCounter.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/color-wheel/ColorWheelMenu.h"
#include "game/ui/widgets/switches/ToggleComponent.h"

namespace Havrel {

class BattleController;
class BattleScene;
struct TutorialBattleSettings;

/// The screen of a battle. It turns touches into events and gives no command itself; feedback reaches its
/// widgets through it.
class BattleView final : public TrackedView, public IBattleHud {
public:
    using Characters = std::vector<IBattleCharacterModel*>;

    struct Setup {
        const BattleController& Battle;
        /// Initialised already.
        BattleScene& Scene;
        Ref<IBoardInputGate> Gate;
        // These may be none.
        Ref<IBattleSpeed> Speed{};
        Ref<TutorialModel> Tutorial{};
        std::vector<BattleItemBattleViewPayload> BattleItems{};
        bool AutoPlayUnlocked = true;
        bool AutoPlayEnabled = false;
    };

    static void Build(Builder<BattleView>& ui);

    // Menus, teams and result screens have further events of their own.
    Event<Vector2Int, Vector2Int> OnSwapExecuted;
    Event<Vector2Int> OnTileTapped;
    Event<bool> AutoPlayToggle;
    Event<bool> PauseMenuToggle;
    /// The pause menu stays open, and the battle paused.
    Event<> Flee;
    Event<> PopUpColorWheelClose;
    Event<> OnFtueMainBattleDone;
    Event<int, BattleItemModel*> OnBattleItemClicked;
    Event<Characters> BattleItemUsed;

    /// Once, before the battle starts.
    void Initialize(Setup setup);
    const BattleModel& Model() const noexcept { return *_model; }

    PlayerTeamView& PlayerTeam() const { return *_playerTeamView; }
    EnemyTeamView& EnemyTeam() const { return *_enemyTeamView; }
    InBattleObjectiveHeader& Header() const { return *_battleObjectiveHeader; }
    DamageIndicators& Indicators() const { return *_damageIndicators; }
    BattleComboHandler& Combos() const { return *_comboHandler; }
    BossIntroOverlay& BossIntro() const { return *_bossIntroOverlay; }
    BlackScreenIntroduction& BlackScreen() const { return *_blackScreen; }
    SpeechBubbleView& SpeechBubbles() const { return *_speechBubbleView; }
    RaidBossStunCounter& StunCounter() const { return *_stunCounter; }
    BattleItemTargetView& ItemTargets() const { return *_battleItemTargetView; }
    PauseMenu& Menu() const { return *_pauseMenu; }
    BattleResultScreens& Results() const { return *_results; }

    /// Its own panel, else that of whom it was or will be. None for one who has none.
    CharacterUi* GetCharacterUi(const IBattleCharacterModel* model) const;
    /// None for one who is neither on a portrait nor on the stage.
    std::optional<DamageIndicatorAnchorPoints> GetDamageIndicatorAndLabelAnchorPoints(
        const IBattleCharacterModel* model) const;

    /// When the player may first act. Only the first call counts.
    void EnableInteractableButtons();
    void DisableInteractableButtons();
    /// Also for whoever knows that the board's gate has opened or closed.
    void UpdateBlockInputOverlay() const;
    void ShowInputBlockedAtPosition(Vector3 worldPosition) const;
    void TryShowObjectivePopup();
    void HidePauseMenu() const { SetPauseMenuState(false); }

    /// False when an item for allies has nobody to be used on, which the caller tells the player.
    bool OpenBattleItemTargetView(const BattleItemModel& item, int slotIndex) const;
    void CloseBattleItemTargetView(const BattleItemModel& item) const;

    /// True when the very first battle fades out instead: the next transition is then to be dark.
    bool OnMatchVictory(const BattleEndResponse* response, const PvpModel* pvp);
    void OnMatchDefeat(const BattleEndResponse& response, const CharacterList& proposals = {}) const;
    void OnGuildRaidBossEnded() const;
    void OnKeepFighting() const;

    bool CacheView() const override { return false; }
    void OnBackOut() override;
    Routine OnLeaveView() override;

    std::optional<PortraitAnchors> FindPortraitAnchors(const IBattleCharacterModel& character) override;
    Transform* AllPortraitsTarget() override { return _vfxTargetAllPortraits.Get(); }
    Transform* PlayerTeamNode() override { return _playerTeamView->GetTransform(); }
    Transform* EnemyTeamNode() override { return _enemyTeamView->GetTransform(); }
    Transform* BoardBlockerNode() override { return _blockGameBoard->GetTransform(); }
    Routine ShowEnemyPanel(IEnemyModel& enemy, EnemyPosition position) override;

private:
    /// Puts what lies over the stage where the stage is.
    void CoverStage() const;
    void InitBoard(const Setup& setup);
    void InitTeams(const Setup& setup);
    void InitHUD();
    void InitializeBattleItems(std::vector<BattleItemBattleViewPayload> items);
    /// Null outside a tutorial.
    std::shared_ptr<const TutorialBattleSettings> TutorialSettings() const;
    std::optional<SpeechBubbleView::Place> LocateSpeaker(IBattleCharacterModel& speaker) const;
    Vector2 OnScreen(const Transform& place) const;

    void OnMenuPressed();
    void SetPauseMenuState(bool isOpen) const;
    void SetTimeBasedOperationsPauseState(bool paused) const;
    void OnColorWheelMenuPressed();
    void OnAutoPlayToggle(bool isOn);
    void OnBattleItemUsed(const Characters& targets);
    void DismissObjectivePopup() { _battleObjectivePopup->SetActive(false); }
    Routine DismissObjectivePopupLater();
    Routine PlayOutroFading();
    void ClearForResults() const;

    Wired<PlayerTeamView> _playerTeamView;
    Wired<EnemyTeamView> _enemyTeamView;
    Wired<Transform> _vfxTargetAllPortraits;
    Wired<GridInput> _gridInput;
    Wired<BlockGameBoard> _blockGameBoard;
    Wired<InBattleObjectiveHeader> _battleObjectiveHeader;
    Wired<GameObject> _battleObjectivePopup;
    Wired<BattleObjectivesSection> _popupObjectives;
    Wired<GameObject> _battleItemsButtonContainer;
    std::vector<Linked<BattleViewBattleItemButton>> _battleItems;
    Wired<BattleItemTargetView> _battleItemTargetView;
    Wired<GameObject> _pauseButton;
    Wired<PauseMenu> _pauseMenu;
    Wired<GameObject> _colorWheelButton;
    Wired<ColorWheelMenu> _colorWheelMenu;
    Wired<RaidBossStunCounter> _stunCounter;
    Wired<ToggleComponent> _autoPlayToggle;
    Wired<GameObject> _autoPlayBanner;
    Wired<BattleSpeedUi> _battleSpeedUi;
    Wired<DamageIndicators> _damageIndicators;
    Wired<BattleComboHandler> _comboHandler;
    Wired<InputBlockMarkers> _inputBlockMarkers;
    Wired<BossIntroOverlay> _bossIntroOverlay;
    Wired<SpeechBubbleView> _speechBubbleView;
    Wired<BattleResultScreens> _results;
    Wired<BlackScreenIntroduction> _blackScreen;

    std::shared_ptr<BattleModel> _model;
    Ref<BattleScene> _scene;
    Ref<IBattleSpeed> _speed;
    Ref<TutorialModel> _tutorial;
    bool _autoPlayUnlocked = true;
    bool _autoPlayEnabled = false;
};

}  // namespace Havrel
