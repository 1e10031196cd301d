#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "game/features/pre-battle/selection/EditTeamPanel.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/teams/pages/PlayerTeamsUi.h"
#include "game/ui/widgets/color-wheel/ColorWheel.h"
#include "game/ui/widgets/color-wheel/ColorWheelMenu.h"

namespace Havrel {

class AbstractTeamSelectionModel;
class IBottomBar;
class IDatabaseService;
struct ColorInfo;

/// The frame of every screen on which a team is picked: the saved teams with their power and colours, the
/// panel that edits them, and one button that saves the edits or else starts the battle.
class AbstractTeamSelectionView : public TrackedView, public IInjectableComponent {
public:
    using Character = CharacterPortrait::Character;

    /// A screen fills "Header", "Stage", "Notes" and "Extras". The edit panel takes the place of the stage,
    /// in "Upper".
    static void Build(Builder<AbstractTeamSelectionView>& ui);

    Event<Character> CharacterInspected;
    /// Also for a tap on a slot while nothing is being edited.
    Event<> EditTeamClickedEvent;
    Event<> EditTeamClosedEvent;
    // With the character's uid
    Event<std::string> CharacterSelectedEvent;
    Event<std::string> GroupBonusSelectedEvent;
    Event<> SaveTeamEvent;
    Event<> SetRecommendedTeamPressed;
    /// The bottom button has been tapped while it can't be used.
    Event<> DisabledButtonPressed;
    Event<> IntroAnimationDone;

    /// It reads who is available, and who is in the team.
    void SetModel(Ref<const AbstractTeamSelectionModel> model);
    /// Touches are kept off until it has ended.
    void PlayIntro();
    /// For the server. Meanwhile it takes neither touches nor the back key.
    void SetWaiting(bool isWaiting);

    PlayerTeamsUi& PlayerTeams() const { return *_playerTeams; }
    EditTeamPanel& GetEditTeamPanel() const { return *_editTeamPanel; }
    ColorWheel& GetColorWheel() const { return *_colorWheel; }

    void ResetPlayerTeam(int teamIndex, std::span<const Character> team);
    void SetTeamMember(int teamIndex, int memberIndex, const Character& member, bool asGuest);
    /// A change is played up.
    void SetTeamPower(int teamPower);
    void SetTeamName(std::string_view teamName) const { _playerTeamName->SetText(teamName); }
    /// Either may be null. The same colour shows once.
    void InitializeRecommendedSection(const ColorInfo* bossColorInfo, const ColorInfo* maxColorInfo) const;

    /// Refills the panel. It opens only if asked to, after an animation, and then calls back.
    void SetEditTeamPanel(bool setActive, Handler<> onDone = {});
    void UpdateCharacterSelection() const;
    virtual void CloseEditTeam();
    /// From the start of its animation.
    bool EditTeamIsOpen() const noexcept { return _editTeamIsOpen; }
    virtual bool IsEditing() const { return _editTeamIsOpen; }

    void SetBottomButtonEnabled(bool active) const {
        _bottomButton->SetInteractable(active);
        Activate(_bottomButtonCover, !active);
    }
    /// Enables the bottom button if the team allows it.
    virtual void CheckForPlayerTeamConditionsMet() {}

    void Inject(IServiceProvider& services) override;
    /// A screen that covered this one may have cut the power's change short.
    void OnEnabled() override { _playerTeamPowerAnimation->RestoreOriginals(); }
    /// Filters, the power last shown and the listeners all belong to one visit.
    bool CacheView() const override { return false; }
    Routine OnLeaveView() override;
    void OnBackOut() override;

protected:
    virtual void OnBottomButtonPressed() = 0;
    virtual void OnIntroAnimationDone();
    virtual void OpenEditTeamPanel();
    void SetBottomButtonText(std::string_view key, std::string_view price = {}) const;

    Wired<Animator> _animator;
    Wired<GameObject> _editTeamButton;
    Wired<GameObject> _blockInputOverlay;
    Ref<IDatabaseService> _database;

private:
    TeamSlotActions SlotActions();
    void OnCharacterClicked(const std::string& uid);
    void OnGroupBannerClicked(const std::string& uid) { GroupBonusSelectedEvent(uid); }
    void OnCharacterInspected(const Character& character) { CharacterInspected(character); }
    void OnEditTeamIndexVisible(const Character& character, EditTeamPanel::Card& card);
    void OnColorWheelButtonPressed() const;
    Routine OpenPanelWhenAnimationDone(Handler<> onDone);

    Wired<PlayerTeamsUi> _playerTeams;
    Wired<Label> _playerTeamName;
    Wired<Label> _playerTeamPower;
    Wired<Label> _playerTeamPowerUp;
    Wired<Label> _playerTeamPowerDown;
    Wired<ClipPlayer> _playerTeamPowerAnimation;
    Wired<ClipPlayer> _introAnimation;
    Wired<ClipPlayer> _editTeamAnimation;
    Wired<EditTeamPanel> _editTeamPanel;
    Wired<Button> _bottomButton;
    /// Takes the taps on it while it can't be used.
    Wired<Button> _bottomButtonCover;
    Wired<TextComponent> _bottomButtonText;
    Wired<ColorWheel> _colorWheel;
    Wired<ColorWheelMenu> _colorWheelMenu;
    Wired<GameObject> _recommendedSection;
    Wired<ImageComponent> _recommendedBossGem;
    Wired<ImageComponent> _recommendedOtherGem;

    Ref<IBottomBar> _bottomBar;
    Ref<const AbstractTeamSelectionModel> _selection;
    std::optional<int> _previousTeamPower;
    bool _editTeamIsOpen = false;
    bool _isWaiting = false;
    NotCloned<std::shared_ptr<Coroutine>> _opening;
};

}  // namespace Havrel
