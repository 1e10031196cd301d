/*
 * Builds one side of a choice and fills it from a mission: portrait, action text, price and
 * rewards. Build makes the parts both sides share, and SetSide then adds the colour, the heading
 * and the select button. Initialize comes last, since it writes into widgets from both steps. Data
 * that is missing is logged, and the rest of the panel is still filled as far as it can be.
 */
#include "game/features/campaign/scanner/ChoicePanel.h"

#include <fmt/format.h>

#include "data/CharacterData.h"
#include "data/GameObjectDataRef.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldNodeType.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/rewards/PotentialRewards.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {

void ChoicePanel::Build(Builder<ChoicePanel>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Medium);
    ui.Heading().Named("Side").Centered();
    const auto frame = ui.Overlay("Portrait").Height(330);
    // The whole frame is kept, so that Initialize can hide the portrait together with its backdrop
    // when there is no character.
    ui->_characterPrefabContainer = frame;
    ui->_portraitBackground = frame.Backdrop("light glow").Cover(30);
    ui->_portrait = frame.Add<PortraitImage>().Size(320);
    ui->_actionText = ui.Heading().Named("Action").Centered().MinHeight(110);
    const auto rewards = ui.Well().MinHeight(320).Flow("Rewards").With<RewardTiles>();
    rewards->TileSize = 124;
    ui->_rewards = rewards;
}

// The select button is made here rather than in Build because its style and tutorial id depend on
// the side. This also fills _selectText, which ShowContent writes to, so a panel without this step
// can't be initialized.
void ChoicePanel::SetSide(const Builder<ChoicePanel>& ui, PseudoEnums::Faction side) {
    const bool isHero = side == PseudoEnums::Faction::Hero;
    const Color color = isHero ? Theme::Info : Theme::Bad;
    ui->_faction = side;
    ui->_portraitBackground->SetColor(color);
    ui.Find("Side").Says(isHero ? "IDS_CHOICE_HERO_TITLE" : "IDS_CHOICE_VILLAIN_TITLE").Tint(color);
    const auto select =
        isHero ? ui.SecondaryButton("Select", ui->_selectText) : ui.DangerButton("Select", ui->_selectText);
    select.OnClick(&ChoicePanel::OnSelectButtonPressed).With<TutorialButton>()->TutorialButtonID =
        isHero ? "ChoiceHero" : "ChoiceVillain";
}

void ChoicePanel::Initialize(PseudoEnums::Faction faction, const LivingWorldMission& mission,
                             MissionDifficulty difficulty) {
    // Replaces the side given by SetSide, so that the button reports the mission's own faction. It
    // is set first because ShowContent names it in its messages.
    _faction = faction;
    const auto character = GetData<CharacterData>(mission.Character, *RootServices::Get<IDatabaseService>());
    Activate(_characterPrefabContainer, character != nullptr);
    if (character) {
        _portrait->Load(character->RosterPortraitPrefab);
    } else {
        HvLogger::LogHvError(fmt::format("No character define for this choice mission for the faction : {}",
                                         PseudoEnumConverter::GetName(faction)));
    }

    const std::string& action = OrEmpty(mission.ChoiceActionText);
    if (action.empty()) {
        HvLogger::LogHvError("No Choice Action Text is defined in the data");
    } else {
        _actionText->SetLocalizationKey(action);
    }
    Activate(_actionText, !action.empty());
    ShowContent(mission, difficulty);
}

// Each lookup rests on the one before: mission data, then the content for the difficulty, then its
// reward. Once one of them is null the later ones are null too, so a mission without data logs two
// errors, one for the data and one for the rewards.
void ChoicePanel::ShowContent(const LivingWorldMission& mission, MissionDifficulty difficulty) const {
    const auto database = RootServices::Get<IDatabaseService>();
    const std::string_view side = PseudoEnumConverter::GetName(_faction);
    const auto data = GetData<MissionData>(mission.Data, *database);
    if (!data) HvLogger::LogHvError(fmt::format("No Mission Data is defined for the faction : {}", side));
    const auto* const content = data ? data->ContentByDifficulty.FindObject(difficulty) : nullptr;
    // The price is shown only when it is above zero. A cost of 12 puts the energy style and 12
    // after the label, while a cost of 0 or missing content leaves the label alone.
    _selectText->SetLocalizedText(
        content && content->BattleCost > 0
            ? fmt::format("loc:IDS_CHOICE_SELECT_BTN <style=energy></style>{}", content->BattleCost)
            : "loc:IDS_CHOICE_SELECT_BTN");
    const auto reward = content ? database->Get<MissionRewardData>(content->RewardId) : nullptr;
    if (!reward)
        return HvLogger::LogHvError(fmt::format("No rewards to display for this choice panel {}", side));

    // The multipliers shown are those of the chapters' missions.
    const auto rewards =
        RootServices::Get<ResourceUtil>()->GetResourceAmountsAndMultipliersForLivingWorldNodeType(
            LivingWorldNodeType::Campaign, GetPotentialRewards(*reward, *database, false));
    // The tiles are only added here; ShowRewards plays their showcase later, when the view's
    // coroutine asks for it.
    for (const MultipliedReward& each : rewards)
        _rewards->Add(each.Resource, each.Amount, {.Multiplier = each.Multiplier});
}

}  // namespace Havrel
