/*
 * Fills one tooltip in two ways: with a character's synergies, or with a group bonus and the team
 * members that carry it. Both setups start with Reset, which empties the shared parts and switches
 * between the portrait with its count and the member row. Each then fills what its own mode needs.
 */
#include "game/shell/tooltips/group-bonuses/GroupBonusTooltipView.h"

#include <algorithm>

#include "data/AbilityData.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "data/player/Teams.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

void GroupBonusTooltipView::Build(Builder<GroupBonusTooltipView>& ui) {
    const auto card = BuildCard(Builder(ui.Rectangle()));
    const auto head = card.Row().Gap(32);
    ui->_portrait = head.Add<TooltipPortrait>();
    ui->_groupBonusImage = head.Icon({}, IconSize::Large);
    const auto names = head.Column().Grow();
    ui->_characterName = names.Heading().Named("Name").FontSize(54);
    const auto count = names.Pill("Count").AlignX(Align::Start);
    count.Icon("link", IconSize::Tiny).Tint(Theme::Accent);
    // This wires the whole pill, so switching it off hides the link icon and the number together.
    ui->_groupBonusIcon = count;
    ui->_groupBonusCount = count.Number();
    const auto list = card.ScrollList().Height(560);
    // Synergy entries and bonus descriptions share one scroll list. Reset clears the former and
    // hides the latter, so the two modes don't mix.
    ui->_synergies.Parent = list.Column("Synergies");
    ui->_groupBonusDescriptionList = list.Add<GroupBonusDescriptionList>();
    ui->_members = card.ScrollRow(300, "Members").With<CharacterSelectionGroupBonus>();
}

void GroupBonusTooltipView::SetupForCharacterGroupBonus(const RosterCharacterModel& model, int count,
                                                        RosterModel& roster) {
    Reset(true, model.Data()->LocalizedName());
    _portrait->Show(*model.Data());
    _groupBonusCount->SetText(std::to_string(count));
    for (const auto& [partnerUid, ability] : model.Data()->CharacterSynergyAbilities()) {
        const auto partner = roster.GetCharacter(partnerUid);
        // A synergy needs both a partner in the roster and ability data; without either it gets no
        // entry.
        if (!partner || !ability) continue;
        const int level =
            model.RemoteCharacterState()->CharacterSynergyAbilityLevels.TryGet(partnerUid).value_or(0);
        // The stored level counts from 1 and the entry takes it from 0: level 3 is passed as 2. A
        // partner without a stored level reads as 0 and is held at 0, not passed as -1.
        _synergies.Get().Initialize(partner, *ability, std::max(level - 1, 0));
    }
}

void GroupBonusTooltipView::SetupForGroupBonus(const GroupBonusData& bonus, int nbOwned,
                                               const TeamState& team, const IDatabaseService& database,
                                               const RosterModel& roster) {
    Reset(false, LocalizationUtil::Localize(bonus.LocalizationKey.value_or("")));
    _groupBonusImage->ShowWithImage(SpriteBundledRef(bonus.IconSprite));
    _groupBonusDescriptionList->Show(bonus, nbOwned, database);
    std::vector<CharacterPortrait::Character> members;
    for (const auto& [uid, character] : roster.CharacterModels()) {
        const auto carried = character->Data()->GroupBonus();
        // Characters may carry no bonus, hence the check before the uids are compared. The
        // character must also be in the given team, so being in the roster isn't enough.
        if (carried && carried->Uid == bonus.Uid && IsCharacterInTeam(team, uid))
            members.push_back(character);
    }
    _members->InitVirtualCanvas();
    _members->UpdateCharacters(members);
    _members->SetData();
    _members->SetOnIndexVisibleAction(
        {this, [](const CharacterPortrait::Character& member, GroupBonusCharacterPortrait& card) {
             // The card is cleared before it is filled, so Initialize doesn't build on what it
             // showed before.
             card.ResetView();
             card.Initialize(member);
         }});
}

// The bonus image is hidden in both modes, and SetupForGroupBonus shows it again afterwards.
// Calling this later in a setup would wipe what had just been filled in.
void GroupBonusTooltipView::Reset(bool showsCharacter, std::string_view title) {
    _synergies.Clear();
    _groupBonusDescriptionList->Hide();
    Activate(_members, !showsCharacter);
    _groupBonusImage->HideAndReset();
    Activate(_portrait, showsCharacter);
    Activate(_groupBonusIcon, showsCharacter);
    _characterName->SetText(title);
    ActivateCanvasGroup();
}

}  // namespace Havrel
