/*
 * Builds the ranked screen on the shared pre-battle one and fills it in. Build creates the widgets
 * once, with the portraits of minions and equipment hidden; the setters then only change what is
 * there, and reset a portrait before they fill it, so they can be called repeatedly. The
 * requirement details lie over the screen and are the first to react to going back.
 */
#include "game/features/pvp/pre-battle/PvpPreBattleView.h"

#include <algorithm>
#include <fmt/core.h>

#include "data/BattleDetailsBase.h"
#include "data/BattleEnemyData.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/colors/ColorInfos.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/teams/PvPPreBattleModel.h"

namespace Havrel {

void PvpPreBattleView::Build(Builder<PvpPreBattleView>& ui) {
    // The base comes first, since the nodes looked up by name below are part of its layout.
    ui.BuildBase<AbstractPreBattleView>();
    const auto glow = [&](std::string_view node) {
        // This alpha outlasts the neutral tint: SetPvPDetails replaces the colour but keeps the
        // transparency.
        return ui.Find(node).Backdrop("light glow").Named("Faction").Tint(Theme::Text.WithAlpha(0.35f));
    };
    ui->_enemyTeamBackground = glow("Stage");
    ui->_playerTeamBackground = glow("Team");
    // Goes ahead of its siblings in the order of drawing, so that the team is drawn over the glow
    // and not under it.
    ui->_playerTeamBackground->GetTransform()->SetAsFirstSibling();

    const auto enemies = ui.Find("Enemies");
    // The ranked screen shows the opponent's rank in place of the power and the recommended
    // colours.
    ui.Find("EnemyPower").Hidden();
    ui.Find("Recommend").Hidden();
    const auto rank = enemies.Pill().AlignX(Align::Center);
    rank.Icon("chart-bar", IconSize::Tiny).Tint(Theme::Accent);
    ui->_leaderboardRank = rank.Number().Named("Rank");
    const auto minions = enemies.Row("Minions").Centered();
    // These four cards are also the limit, as SetMinionsPortraits fills them and adds none.
    for (int slot = 0; slot < 4; ++slot)
        ui->_minionsPortraits.push_back(
            minions.Add<PortraitSmallWithLevel>(fmt::format("Minion{}", slot)).Hidden());
    ui->_equipmentPortrait = minions.Add<EquipmentPortrait>().Hidden();

    const auto extras = ui.Find("Notes").Row().Centered().Gap(Space::Large);
    extras.SecondaryButton("Requirements", "IDS_PVP_REQUIREMENTS_BTN")
        .Compact()
        .OnClick(&PvpPreBattleView::BattleRestrictionPressed);
    const auto energy = extras.Pill("Energy");
    ui->_pvpEnergyResource = energy.Icon("flash", IconSize::Small).Tint(Theme::Accent);
    ui->_pvpEnergyAmount = energy.Number();
    extras.IconButton("BuyEnergy", "plus", Tone::Positive).OnClick(&PvpPreBattleView::BuyEnergyPressed);
    ui->_requirementDetailView = ui.Add<RequirementDetailView>();
}

std::optional<EquipmentPortraitInfo> PvpPreBattleView::GetEquipmentPortraitInfo(
    const IDatabaseService& database, std::span<const std::shared_ptr<const BattleEnemyData>> minions) {
    std::optional<EquipmentPortraitInfo> info;
    for (const auto& minion : minions) {
        // A minion whose equipment isn't found in the database is passed over and not counted.
        const auto equipment = database.Get<CharacterData>(UidOf(minion->EquipmentCharacterRef));
        if (!equipment) continue;
        // The first find sets the looks and the tier, with a count of 0 that the increment below
        // raises to 1. For minions with nothing, sword at tier 3 and shield at tier 5, the result
        // is the sword, tier 3, count 2. A missing tier counts as 1.
        if (!info)
            info = {equipment->NameKey, equipment->RosterPortraitPrefab, 0, equipment->Color,
                    minion->EquipmentGearTier.value_or(1)};
        ++info->NbEquipment;
    }
    return info;
}

void PvpPreBattleView::SetPvPDetails(const PvPPreBattleModel& model) const {
    using PseudoEnums::Faction;
    const std::string& enemyFaction = UidOf(model.Battle().BattleDetails->FactionUid);
    const bool fightsVillains = enemyFaction == PseudoEnumConverter::GetUid(Faction::Villain);
    // Checked before anything is drawn, so a battle of another faction throws with the screen
    // unchanged.
    if (!fightsVillains && enemyFaction != PseudoEnumConverter::GetUid(Faction::Hero))
        throw ArgumentOutOfRangeException("A ranked battle is against heroes or villains");

    const auto tint = [this](Image& image, std::string_view factionUid) {
        const auto faction = _database->Get<CharacterFactionData>(factionUid);
        // A faction that is unknown or has no colour leaves the glow as it was.
        if (faction && faction->UiColor)
            image.SetColor(GetOstrelColor(*faction->UiColor).WithAlpha(image.GetColor().A));
    };
    tint(*_enemyTeamBackground, enemyFaction);
    // The player's side follows the model's current faction; it isn't derived as the opposite of
    // the enemy's.
    tint(*_playerTeamBackground, model.CurrentFaction());
    SetStageName(fightsVillains ? "loc:IDS_PVP_TEAM_V_TITLE" : "loc:IDS_PVP_TEAM_H_TITLE");
    _leaderboardRank->SetText(model.LeaderboardRank());
}

void PvpPreBattleView::UpdatePvPEnergy(std::shared_ptr<const ResourceData> energy, std::int64_t amount,
                                       int maximum) const {
    _pvpEnergyResource->ResourceData = std::move(energy);
    // The amount isn't capped: 12 with a maximum of 10 reads 12/10.
    _pvpEnergyAmount->SetText(fmt::format("{}/{}", amount, maximum));
}

void PvpPreBattleView::SetMinionsPortraits(std::span<const Character> minions) {
    // Goes over the cards and not the minions, so that cards left over from a longer list are
    // reset and hidden too.
    for (std::size_t slot = 0; slot < _minionsPortraits.size(); ++slot) {
        PortraitSmallWithLevel& card = *_minionsPortraits[slot];
        card.ResetView();
        card.SetVisible(slot < minions.size());
        // Keeps the slot within the minions for all that follows.
        if (slot >= minions.size()) continue;
        const auto isAlike = [&](const Character& other) { return other->Uid() == minions[slot]->Uid(); };
        // Only the first of a kind carries the count, and the others get 0. Minions A, A, B give
        // 2, 0, 1. The count runs over the whole list, including minions beyond the last card.
        const bool isFirst = std::ranges::none_of(minions.first(slot), isAlike);
        card.Initialize(minions[slot], minions[slot]->Level(),
                        isFirst ? static_cast<int>(std::ranges::count_if(minions, isAlike)) : 0);
        card.SetOnLongPressAction({this, [this](const Character& minion) { CharacterInspected(minion); }});
    }
}

void PvpPreBattleView::SetEquipmentPortrait(const std::optional<EquipmentPortraitInfo>& info) const {
    // Reset even when there is nothing to show, so that no earlier equipment lingers in the hidden
    // portrait.
    _equipmentPortrait->ResetView();
    _equipmentPortrait->SetVisible(info.has_value());
    if (info) _equipmentPortrait->Initialize(*info);
    _equipmentPortrait->SetCountLabelVisible(info.has_value());
}

void PvpPreBattleView::OnBackOut() {
    // With the details open, going back only closes them; the next time it leaves it to the base
    // screen.
    _requirementDetailView->IsShown() ? _requirementDetailView->Hide() : AbstractPreBattleView::OnBackOut();
}

}  // namespace Havrel
