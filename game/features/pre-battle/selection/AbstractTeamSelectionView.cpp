/*
 * Shows the player's teams, their power and the panel in which a team is edited, and passes taps
 * on as events. It holds the model as const and leaves changes of the team to whoever listens.
 * SetModel has to run before the character lists are drawn. Opening the panel takes an animation,
 * so _editTeamIsOpen tells what is wanted while the panel itself tells whether it is open yet, and
 * several methods rely on that difference.
 */
#include "game/features/pre-battle/selection/AbstractTeamSelectionView.h"

#include <fmt/format.h>

#include "data/BattleConfig.h"
#include "data/ColorInfo.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "engine/animation/ClipPlayer.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

using SelectionView = AbstractTeamSelectionView;

// Keeps the order and leaves out whether each is a guest.
CharacterList CharactersOf(const std::vector<TeamCharacter>& list) {
    CharacterList characters;
    std::ranges::transform(list, std::back_inserter(characters), &TeamCharacter::Character);
    return characters;
}

}  // namespace

void AbstractTeamSelectionView::Inject(IServiceProvider& services) { Fill(services, _database, _bottomBar); }

void AbstractTeamSelectionView::SetModel(Ref<const AbstractTeamSelectionModel> model) {
    _selection = std::move(model);
    _playerTeams->CharacterInspected += Bind<&SelectionView::OnCharacterInspected>(this);
    _colorWheelMenu->ClosePressed += Bind<&SelectionView::OnColorWheelButtonPressed>(this);
    _editTeamPanel->OnIndexVisible += Bind<&SelectionView::OnEditTeamIndexVisible>(this);

    RosterModel& roster = *_selection->RosterModel();
    // Sorted before the loop, which reads the sorted order. The panel starts with every character
    // in it, and UpdateCharacterSelection later narrows that to the two lists of the model.
    roster.SortCharacters();
    CharacterList allCharacters;
    for (const std::string& uid : roster.SortedCharacters())
        allCharacters.push_back(roster.GetCharacter(uid));
    _editTeamPanel->InitializeMenus(allCharacters, roster.SortingStrategy);
}

void AbstractTeamSelectionView::PlayIntro() {
    _introAnimation->Play("Intro", Bind<&SelectionView::OnIntroAnimationDone>(this));
}

void AbstractTeamSelectionView::OnIntroAnimationDone() {
    // Listeners run while the overlay still blocks input, and taps are let through afterwards.
    IntroAnimationDone();
    _blockInputOverlay->SetActive(false);
}

void AbstractTeamSelectionView::SetWaiting(bool isWaiting) {
    // The overlay stops taps, but the back button goes past it, so OnBackOut asks for this flag.
    _isWaiting = isWaiting;
    _blockInputOverlay->SetActive(isWaiting);
}

Routine AbstractTeamSelectionView::OnLeaveView() {
    _animator->SetBool("ClosePreBattle", true);
    // Blocks taps while the screen is on its way out.
    _blockInputOverlay->SetActive(true);
    return TrackedView::OnLeaveView();
}

// Each press closes one layer: first the colour wheel, then a menu open in the edit panel. After
// that the bottom bar decides, which while editing means cancelling. During a wait the press is
// swallowed.
void AbstractTeamSelectionView::OnBackOut() {
    if (_isWaiting) return;
    if (_colorWheelMenu->GetGameObject()->IsActiveSelf()) return OnColorWheelButtonPressed();
    if (!_editTeamPanel->CloseMenu()) _bottomBar->OnBackTapped();
}

// ---- The team

TeamSlotActions AbstractTeamSelectionView::SlotActions() {
    return {Bind<&SelectionView::OnCharacterClicked>(this), Bind<&SelectionView::OnGroupBannerClicked>(this),
            true};
}

void AbstractTeamSelectionView::ResetPlayerTeam(int teamIndex, std::span<const Character> team) {
    _playerTeams->Page(teamIndex).SetupTeam(team, SlotActions());
}

void AbstractTeamSelectionView::SetTeamMember(int teamIndex, int memberIndex, const Character& member,
                                              bool asGuest) {
    _playerTeams->Page(teamIndex).SetTeamMember(memberIndex, member, SlotActions(), asGuest);
}

// Serves both the team's slots and the cards in the panel. Outside editing, a tap asks for the
// panel and selects nobody. Taps during the opening animation are ignored, since the panel isn't
// open yet.
void AbstractTeamSelectionView::OnCharacterClicked(const std::string& uid) {
    if (!IsEditing()) {
        EditTeamClickedEvent();
    } else if (_editTeamPanel->IsOpen()) {
        CharacterSelectedEvent(uid);
    }
}

void AbstractTeamSelectionView::SetTeamPower(int teamPower) {
    const std::string text = std::to_string(teamPower);
    _playerTeamPower->SetText(text);
    // The first value has nothing to be compared with, so it counts as unchanged and plays
    // nothing. Going from 1200 to 1500 plays the rise, and another 1500 nothing.
    const int before = std::exchange(_previousTeamPower, teamPower).value_or(teamPower);
    if (teamPower == before) return;
    (teamPower > before ? _playerTeamPowerUp : _playerTeamPowerDown)->SetText(text);
    // Undoes what an earlier clip may have left half done before the next one starts.
    _playerTeamPowerAnimation->RestoreOriginals();
    _playerTeamPowerAnimation->Play(teamPower > before ? "anm_mfx_prebattle_team_powerscore_up"
                                                       : "anm_mfx_prebattle_team_powerscore_down");
}

void AbstractTeamSelectionView::InitializeRecommendedSection(const ColorInfo* bossColorInfo,
                                                             const ColorInfo* maxColorInfo) const {
    const auto show = [](ImageComponent& gem, const ColorInfo* color) {
        color ? gem.ShowWithImage(SpriteBundledRef(color->IconSprite)) : gem.Hide();
    };
    _recommendedSection->SetActive(bossColorInfo || maxColorInfo);
    show(*_recommendedBossGem, bossColorInfo);
    // If both are the same colour, one gem is enough and the second is hidden.
    show(*_recommendedOtherGem, maxColorInfo == bossColorInfo ? nullptr : maxColorInfo);
}

void AbstractTeamSelectionView::OnColorWheelButtonPressed() const {
    GameObject& menu = *_colorWheelMenu->GetGameObject();
    // The menu is set up the first time it is asked for. The same handler opens and closes it.
    if (!_colorWheelMenu->IsInitialized())
        _colorWheelMenu->InitializeView(*_database->GetConfig<BattleConfig>());
    menu.SetActive(!menu.IsActiveSelf());
}

// ---- The edit panel

void AbstractTeamSelectionView::UpdateCharacterSelection() const {
    _editTeamPanel->UpdateCharacters(CharactersOf(_selection->RequirementsMetCharacters),
                                     CharactersOf(_selection->RequirementsNotMetCharacters));
}

void AbstractTeamSelectionView::SetEditTeamPanel(bool setActive, Handler<> onDone) {
    // The lists are refreshed even if the panel isn't to open, and callers pass false for just
    // that.
    UpdateCharacterSelection();
    if (!setActive) return;
    // Set at once rather than after the animation, so a second tap meanwhile finds the panel taken
    // as open.
    _editTeamIsOpen = true;
    // Ends an opening still under way, so that two don't run side by side.
    RuntimeHook::StopCoroutine(_opening);
    // Not the view's own routine, which would end if another view covered it meanwhile.
    _opening = RuntimeHook::StartCoroutine(OpenPanelWhenAnimationDone(std::move(onDone)));
}

Routine AbstractTeamSelectionView::OpenPanelWhenAnimationDone(Handler<> onDone) {
    // A panel that is open already needs no animation, but onDone is still called.
    if (!_editTeamPanel->IsOpen()) {
        Activate(_editTeamAnimation);
        co_yield _editTeamAnimation->Play("Open");
        Activate(_editTeamAnimation, false);
        // CloseEditTeam may have been called during the animation. The panel then stays shut and
        // onDone isn't called.
        if (!_editTeamIsOpen) co_return;
        OpenEditTeamPanel();
    }
    if (onDone) onDone();
}

void AbstractTeamSelectionView::OpenEditTeamPanel() {
    _animator->SetBool("EditTeam", true);
    _editTeamPanel->Open();
    SetBottomButtonText("IDS_PRE_SAVE_BTN");
    SetBottomButtonEnabled(true);
}

// Puts the price behind the key with a gap of three spaces, so IDS_PRE_START_BTN with a price of
// 50 becomes "loc:IDS_PRE_START_BTN   50". Without a price the gap is left out too.
void AbstractTeamSelectionView::SetBottomButtonText(std::string_view key, std::string_view price) const {
    _bottomButtonText->SetLocalizedText(fmt::format("loc:{}{}{}", key, price.empty() ? "" : "   ", price));
}

void AbstractTeamSelectionView::CloseEditTeam() {
    // Cleared first, as it also stops an opening that is still being animated.
    _editTeamIsOpen = false;
    _animator->SetBool("EditTeam", false);
    _editTeamPanel->Close();
    EditTeamClosedEvent();
    // Last, when the flag is down: AbstractPreBattleView lets the button be pressed regardless of
    // the team as long as editing is on.
    CheckForPlayerTeamConditionsMet();
}

void AbstractTeamSelectionView::OnEditTeamIndexVisible(const Character& character,
                                                       EditTeamPanel::Card& card) {
    // Clears what the card showed before, then fills it for this character and marks it if it is
    // in the team.
    card.ResetView();
    card.Initialize(character, _selection && _selection->GetIndexForCharacter(character->Uid()).Index >= 0,
                    false);
    card.SetOnClickAction(Bind<&SelectionView::OnCharacterClicked>(this));
    card.SetOnLongPressAction(Bind<&SelectionView::OnCharacterInspected>(this));
}

}  // namespace Havrel
