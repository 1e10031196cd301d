/*
 * Shows a team slot either filled with a character or empty, with a plus if it can be edited.
 * Selection and group icon come with Initialize, while the guest tag, the synergy count and the
 * lighting of the group have calls of their own. Initialize records in _showGroupBonus whether
 * there is a group icon, and UpdateGroupBonus reads it later, so the order of the two matters. The
 * stronghold card builds on this one and adds a veil for each state but the normal one, switched
 * by animator triggers.
 */
#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"

#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

namespace {

struct StateLook {
    DefensePortraitState State;
    const char* Trigger;
    std::string_view Icon;
};

// Normal has no entry because it has no veil. Each trigger is also the name of its veil and of its
// look, so one string keeps the three in step.
constexpr StateLook StateLooks[] = {{DefensePortraitState::Locked, "RequirementLocked", "lock"},
                                    {DefensePortraitState::Defeated, "Defeated", "skull"},
                                    {DefensePortraitState::Cooldown, "Cooldown", "timer-sand"},
                                    {DefensePortraitState::InUse, "InUse", "shield"}};

}  // namespace

void CharacterPortraitPrebattlePlayer::Build(Builder<CharacterPortraitPrebattlePlayer>& ui) {
    BuildCard({ui, ui.Self()}, {190, 270},
              {.Name = true, .Level = true, .Power = true, .Stars = true, .Lock = true});
    const auto face = ui.Find("Face");
    ui->_unequippedImage = ui.Backdrop(Surface::Well).Named("Empty").Hidden();
    ui->_plusImage =
        ui.Icon("plus").Named("Plus").Tint(Theme::Good).Pin(Align::Center, Align::Center).Hidden();

    const auto selected = ui.Area("Selected").Cover().Hidden();
    selected.Backdrop(Surface::Outline).Cover(6);
    selected.Icon("shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=check", 64)
        .Pin(Align::Center, Align::Center);
    ui->_selectedImage = selected;

    const auto guest = face.Tag("Guest").Pin(Align::Center, Align::End, {0, 34}).Hidden();
    guest.Number("IDS_PORTRAIT_GUEST_TITLE").FontSize(24);
    ui->_guestTag = guest;

    const auto bonus = ui.Pill("Bonus").Pad(6, 2).Gap(0).Pin(Align::End, Align::Start, {8, -52}).Hidden();
    bonus.Icon("link", 30).Tint(Theme::Accent);
    ui->_bonusCountTM = bonus.Number().FontSize(26);
    ui->_bonusImage = bonus.OnClick(&CharacterPortraitPrebattlePlayer::OnBonusIconPressed);

    const auto group = ui.Icon("shape circle fill=#262C58,#12162F border=#FFD35C", 58)
                           .Named("Group")
                           .Pin(Align::End, Align::Start, {8, 8})
                           .Hidden();
    ui->_groupBonusBackground = group.OnClick(&CharacterPortrait::OnGroupPress);
    ui->_groupBonusImage = group.Picture().Named("Icon").Cover(-7);
    // Activate swells the icon to 1.4 and settles at 1 while it brightens from 0.5 to 1.
    // Deactivate ends at an alpha of 0.5, which is where the next Activate begins.
    ui->_groupAnimationComponent =
        group.Clip(ClipBuilder("Activate", 0.35f).Scale(Itself, {1, 1.4f, 1}).Alpha(Itself, {0.5f, 1}))
            .Clip(ClipBuilder("Deactivate", 0.2f).Scale(Itself, {1, 0.85f}).Alpha(Itself, {1, 0.5f}));
    ui->_animationComponent =
        ui.Clip(ClipBuilder("Equip", 0.25f).Scale(Itself, {1.18f, 1}, {.Ease = Ease::OutBack}))
            .Clip(ClipBuilder("Unequip", 0.2f).Scale(Itself, {0.85f, 1}));
}

void CharacterPortraitPrebattlePlayer::Initialize(Character model, bool selected, bool showGroupBonus) {
    if (!model) return;
    // Passed as a copy, since the model is still needed below.
    CharacterPortrait::Initialize(model);
    // This has to follow the base call, which has just set the frame and the level.
    if (!model->IsRecruited()) {
        Activate(_frame, false);
        Activate(_levelBG, false);
    }
    Activate(_selectedImage, selected);
    // If the flag is off or the character has no bonus, the sprite is left alone and
    // _showGroupBonus keeps the icon hidden.
    const auto bonus = showGroupBonus ? model->Data()->GroupBonus() : nullptr;
    _showGroupBonus = bonus != nullptr;
    if (bonus) _groupBonusImage->ShowWithImage(SpriteBundledRef(bonus->IconSprite));
}

void CharacterPortraitPrebattlePlayer::ShowAsEmptySlot(bool isEditable) {
    // Goes first, as it hides the same plus and empty backdrop that are turned on below.
    ResetState();
    ChangeColorToUnrecruited();
    Activate(_plusImage, isEditable);
    Activate(_unequippedImage);
}

void CharacterPortraitPrebattlePlayer::UpdateGroupBonuses(int amount) {
    // Kept for OnBonusIconPressed, which sends it along. An amount of 0 is still stored and
    // written, but the icon only shows from 1 upwards.
    _bonusCount = amount;
    _bonusCountTM->SetText(amount);
    Activate(_bonusImage, amount >= 1);
}

void CharacterPortraitPrebattlePlayer::ShowBonusIcon(bool active) {
    // A tap on the icon now reports 0, and the blank text takes the place of an earlier number.
    _bonusCount = 0;
    _bonusCountTM->SetText(" ");
    Activate(_bonusImage, active);
}

void CharacterPortraitPrebattlePlayer::UpdateGroupBonus(bool activateGroup) const {
    if (!Model()) return;
    // ResetState leaves the icon hidden, so it is switched on here before its clip starts.
    Activate(_groupBonusBackground, _showGroupBonus);
    Activate(_groupBonusImage, _showGroupBonus);
    _groupAnimationComponent->Play(activateGroup ? "Activate" : "Deactivate");
}

void CharacterPortraitPrebattlePlayer::OnBonusIconPressed() {
    // The listener gets its own shared pointer, so the character lives on even if the card is
    // reset during the call.
    BonusIconPressedAction(Character(Model()), _bonusCount);
}

void CharacterPortraitPrebattlePlayer::ResetState() {
    CharacterPortrait::ResetState();
    // The list holds the addresses of the members. A new mark that Initialize doesn't set belongs
    // here too, or it would outlast a reset.
    for (const auto* const mark :
         {&_bonusImage, &_unequippedImage, &_plusImage, &_selectedImage, &_guestTag, &_groupBonusBackground})
        (*mark)->SetActive(false);
    _groupBonusImage->HideAndReset();
}

void CharacterPortraitPvpDefenseStronghold::Build(Builder<CharacterPortraitPvpDefenseStronghold>& ui) {
    ui.BuildBase<CharacterPortraitPrebattlePlayer>();
    const auto states = ui.Area("States").Cover();
    // Each look turns on its own veil and no other. The veils start hidden, so Normal shows none
    // of them.
    ControllerBuilder looks = Switch({"Normal"});
    for (const StateLook& look : StateLooks) {
        const auto veil = states.Backdrop(Surface::Shade).Named(look.Trigger).Hidden();
        veil.Icon(look.Icon).Pin(Align::Center, Align::Center);
        looks.On(look.Trigger, Look(look.Trigger).Active(veil, {true}));
    }
    ui->_animator = states.Animate(looks);
    // ChangePortraitState sets the state once and nothing here sets it again, so it has to survive
    // the card being switched off and on.
    ui->_animator->KeepsStateWhileInactive = true;
}

void CharacterPortraitPvpDefenseStronghold::ChangePortraitState(DefensePortraitState state) const {
    // Cooldown finds the third entry and fires its trigger. Normal finds none, so the search ends
    // at the end of the table and the fallback is fired.
    const auto* const look = std::ranges::find(StateLooks, state, &StateLook::State);
    _animator->SetTrigger(look != std::end(StateLooks) ? look->Trigger : "Normal");
}

}  // namespace Havrel
