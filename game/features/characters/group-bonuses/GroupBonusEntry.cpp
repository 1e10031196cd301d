/*
 * Draws a square button that stands for either a partner character or a group. Buttons are reused,
 * so the expected order is Reset, then one of the two Initialize overloads, then selection and
 * badge. Each overload sets only its own parts and relies on Reset having hidden the other's.
 */
#include "game/features/characters/group-bonuses/GroupBonusEntry.h"

#include "core/errors/EnumName.h"
#include "data/GameObjectDataRef.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void GroupBonusEntry::Build(Builder<GroupBonusEntry>& ui) {
    ui.AsOverlay().Size(140).OnClick(&GroupBonusEntry::OnTapAction);
    ui->_coloredAsset = ui.Backdrop("panel fill=#FFFFFF,#808080 radius=18");
    ui->_characterImage = ui.Add<PortraitImage>("Picture").Cover(-7);
    ui->_groupIcon = ui.Picture().Named("Group").Cover(-Space::Small);
    ui->_unrecruitedContainer = ui.Backdrop(Surface::Shade).Named("Unrecruited");
    ui->_levelText = ui.Number().Named("Level").Pin(Align::End, Align::End, {-10, 4});
    ui->_lockIcon =
        ui.Icon("icon lock border=#0A0D20", IconSize::Small).Named("Lock").Pin(Align::End, Align::End);
    ui->_selectedGlow = ui.Backdrop(Surface::Outline).Named("Selected").Cover(4);
    ui->_notification = ui.Add<InGameNotificationBlip>("Badge");
}

void GroupBonusEntry::Initialize(const RosterCharacterModel& ally, int level, bool isLocked) const {
    const bool isRecruited = ally.IsRecruited();
    _characterImage->Load(GameObjectBundledRef(ally.Data()->RosterPortrait()));
    _coloredAsset->SetColor(ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(
        isRecruited ? EnumName(ally.Data()->Color()) : "Unrecruited"));
    _unrecruitedContainer->SetActive(!isRecruited);
    // An unrecruited ally gets the shade instead of the lock, and the level needs both recruitment
    // and an open bonus, so lock and level never share their corner.
    _lockIcon->SetActive(isRecruited && isLocked);
    isRecruited && !isLocked ? _levelText->SetText(level) : _levelText->Hide();
}

void GroupBonusEntry::Initialize(const GroupBonusData& groupBonus) const {
    _coloredAsset->SetColor(Theme::Dimmed);
    // Without a sprite the icon stays hidden, as Reset left it.
    if (groupBonus.IconSprite) _groupIcon->ShowWithImage(SpriteBundledRef(groupBonus.IconSprite));
}

void GroupBonusEntry::SetSelected(bool isSelected) const {
    _selectedGlow->SetActive(isSelected);
    // Selected, the 140 wide button is drawn 161 wide.
    GetTransform()->SetLocalScale(isSelected ? Vector3{1.15f, 1.15f, 1} : Vector3::One());
}

void GroupBonusEntry::Reset() {
    // Without this a reused button would still call the handler of its former use.
    OnTapAction.Clear();
    SetSelected(false);
    _characterImage->Clear();
    _groupIcon->HideAndReset();
    _levelText->Hide();
    _lockIcon->SetActive(false);
    _unrecruitedContainer->SetActive(false);
    _notification->HideNotification();
}

}  // namespace Havrel
