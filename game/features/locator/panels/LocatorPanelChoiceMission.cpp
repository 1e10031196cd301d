/*
 * Shows a choice node by the portraits of its two sides, its name and the time it has left.
 * Initialize takes all it needs from the node and does not keep it; only the go handler is stored,
 * for the button. The portraits come from the node's missions through the database, while the
 * countdown then runs by itself.
 */
#include "game/features/locator/panels/LocatorPanelChoiceMission.h"

#include <fmt/format.h>

#include "data/CharacterData.h"
#include "data/ChoiceNodeData.h"
#include "data/GameObjectDataRef.h"
#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/database/FimbrelDataReference.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// That of the side's first mission, if there is one.
void ShowCharacter(PortraitImage& portrait, const ChoiceNodeModel& node, PseudoEnums::Faction side) {
    // Cleared before the early return, or a reused panel would keep the portrait of its previous
    // node when a side has no missions or its character is not found.
    portrait.Clear();
    const auto* const missions = node.Data()->MissionsByFaction.FindObject(PseudoEnumConverter::GetUid(side));
    if (!missions || missions->empty()) return;
    if (const auto character =
            GetData<CharacterData>(missions->front()->Character, *RootServices::Get<IDatabaseService>()))
        portrait.Load(GameObjectBundledRef(character->RosterPortraitPrefab));
}

}  // namespace

void LocatorPanelChoiceMission::Build(Builder<LocatorPanelChoiceMission>& ui) {
    ui.AsRow().On(Surface::Card).Gap(Space::Small);
    ui->_hero = ui.Add<PortraitImage>("Hero").Size(124);
    ui->_villain = ui.Add<PortraitImage>("Villain").Size(124);
    const auto facts = ui.Column("Facts").Grow().Gap(Space::Tiny);
    ui->_nodeName = facts.Text().Named("Name");
    ui->_countdown = facts.Add<LocatorCountdown>();
    // Bound to the member, so a press runs the handler that Initialize stored last.
    ui.SecondaryButton("Go", "IDS_LOCATE_GO_BTN")
        .Compact()
        .Width(200)
        .OnClick(&LocatorPanelChoiceMission::_go);
}

void LocatorPanelChoiceMission::Initialize(const ChoiceNodeModel& node, Handler<> go) {
    _go = std::move(go);
    // Two keys in one text, each with its own "loc:" mark: the location's name, a space, then the
    // node's.
    _nodeName->SetLocalizedText(fmt::format("loc:{} loc:{}",
                                            OrEmpty(node.Location()->Data()->LocalizationKey),
                                            OrEmpty(node.Data()->LocalizationKey)));
    ShowCharacter(*_hero, node, PseudoEnums::Faction::Hero);
    ShowCharacter(*_villain, node, PseudoEnums::Faction::Villain);
    // The length comes from the location and the start from the node: 120 minutes end two hours
    // after its activation.
    _countdown->Show(TimerData(node.Location()->ChoiceProgressionData()->ChoiceNodeDurationMinutes,
                               node.ActivationTimestamp()));
}

}  // namespace Havrel
