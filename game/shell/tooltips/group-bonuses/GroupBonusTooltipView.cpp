#include "game/shell/tooltips/group-bonuses/GroupBonusTooltipView.h"

#include "data/AbilityData.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "data/player/Teams.h"
#include "engine/objects/Instantiate.h"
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
    ui->_groupBonusIcon = count;
    ui->_groupBonusCount = count.Number();
    ui->_entries = card.ScrollList().Height(520).Add<AbilitiesTooltipSection>();
    ui->_members = card.Flow("Members").Gap(Space::Small);
}

void GroupBonusTooltipView::SetupForCharacterGroupBonus(const RosterCharacterModel& model, int count,
                                                        RosterModel& roster,
                                                        const IDatabaseService& database) {
    Reset(true, model.Data()->LocalizedName());
    _portrait->Show(*model.Data());
    _groupBonusCount->SetText(std::to_string(count));
    for (const auto& [partnerUid, ability] : model.Data()->CharacterSynergyAbilities()) {
        const auto partner = roster.GetCharacter(partnerUid);
        if (!partner || !ability) continue;
        const int level =
            model.RemoteCharacterState()->CharacterSynergyAbilityLevels.TryGet(partnerUid).value_or(0);
        _entries->AddItem().InitializePassive(*ability, std::max(level, 1), database,
                                              partner->Data()->NameKey());
    }
}

void GroupBonusTooltipView::SetupForGroupBonus(const GroupBonusData& bonus, int nbOwned,
                                               const TeamState& team, const IDatabaseService& database,
                                               const RosterModel& roster) {
    Reset(false, LocalizationUtil::Localize(bonus.LocalizationKey.value_or("")));
    _groupBonusImage->ShowWithImage(SpriteBundledRef(bonus.IconSprite));
    _entries->AddItem().InitializeGroupBonusPassive(bonus, database, nbOwned, true);
    for (const auto& [uid, character] : roster.CharacterModels()) {
        const auto carried = character->Data()->GroupBonus();
        if (!carried || carried->Uid != bonus.Uid || !IsCharacterInTeam(team, uid)) continue;
        ImageComponent* const face = Instantiate(TemplateOf<ImageComponent>(), _members.Get());
        Builder(*face).Size(150).Named("Member");
        face->ShowWithImage(SpriteBundledRef(character->Data()->ShardSprite()));
    }
}

void GroupBonusTooltipView::Reset(bool showsCharacter, std::string_view title) {
    _entries->Reset();
    while (_members->ChildCount() > 0)
        DestroyImmediate(_members->Child(0)->GetGameObject());
    _groupBonusImage->HideAndReset();
    Activate(_portrait, showsCharacter);
    Activate(_groupBonusIcon, showsCharacter);
    _characterName->SetText(title);
    SetArrowsActiveState(true);
    ActivateCanvasGroup();
}

}  // namespace Havrel
