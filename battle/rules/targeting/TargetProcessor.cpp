/*
 * Runs the steps of a graph over one array of slots and converts the result to characters or
 * tiles. Process fills the input ports, checks them against what the graph needs, lets each step
 * write its pair of slots and finishes the output in place. The slots outlive a run and are reused
 * by the next, so a returned value holds only until then. Filling comes before the check because
 * the team shuffles must draw even when the graph then doesn't run.
 */
#include "battle/rules/targeting/TargetProcessor.h"

#include <algorithm>

#include "battle/rules/targeting/TargetGraph.h"
#include "data/logging/HvLogger.h"
#include "data/targeting/TargetingIds.h"
#include "support/collections/Empty.h"
#include "support/random/Shuffle.h"

namespace Havrel::Rules {
namespace {

using namespace TargetingIds;
using Kind = TargetValue::Kind;

void SetSingle(TargetValue& value, Target target) {
    const bool isThere = target != Target();
    // The flag doubles as the number of copies, so an empty target leaves an empty list.
    value.Become(isThere ? Kind::Single : Kind::Nothing).assign(isThere, target);
}

void SetGrid(TargetValue& value, const TargetProcessorInput& input) {
    auto& tiles = value.Become(input.Grid ? Kind::Grid : Kind::Nothing);
    if (!input.Grid) return;
    for (const TilePtr& tile : input.Grid->Tiles()) {
        // Null tiles and those at unavailable coordinates are left out, so a Grid may hold no
        // tiles at all.
        if (tile && std::ranges::count(input.UnavailableTiles, tile->Coordinates()) == 0)
            tiles.push_back({.Tile = tile.Get()});
    }
}

/// The port for a list of tiles holds the board, which is none: no graph can begin with it.
bool FitsInput(const TargetGraph& graph, const TargetProcessorInput& input) {
    const TargetGraph::Ports& checked = graph.CheckedPorts();
    return !checked[InputNodeTilesSourcePort] &&
           !(checked[InputNodeSourceTeamPort] && input.CasterTeam.empty()) &&
           !(checked[InputNodeOpposingTeamPort] && input.OpposingTeam.empty());
}

void GenerateOutput(TargetValue& output, const TargetGraph& graph, const TargetProcessorInput& input) {
    auto& items = output.Items;
    // Only a CharacterList is checked for immunity, and each of its targets must have a character,
    // as it is read without a test. Lists that went through an operator are GenericLists and keep
    // immune characters.
    if (output.Is == Kind::CharacterList && !input.EffectTags.empty()) {
        std::erase_if(items, [&](const Target& target) {
            return target.Character->StatusEffectsModel().HasImmunity(input.EffectTags);
        });
    }
    if (input.FocusedCharacter && graph.Asset().TargetsOpponents && !graph.Asset().BypassFocus) {
        const auto focused = std::ranges::find(items, input.FocusedCharacter, &Target::Character);
        // The rotation brings the focused character to the front and keeps the order of the
        // others.
        if (focused != items.end()) std::rotate(items.begin(), focused, focused + 1);
    }
    // The limit comes last, so immune characters take up no places and a focused one isn't cut
    // off. With A, B, C, focus on C and a limit of 2, the result is C, A.
    if (graph.ClampValue() > 0 && std::ssize(items) > graph.ClampValue()) items.resize(graph.ClampValue());
}

/// The first item says what the list is of.
template <class Result, class Member, class Convert>
std::vector<Result> Take(const TargetValue* output, Member Target::*member, Convert convert) {
    std::vector<Result> targets;
    if (!output) HvLogger::LogWarning("Cannot resolve type for processed targets: ");
    // A list that begins with a tile gives no characters, even if some follow, and the reverse
    // holds for tiles. After a fitting first item, those of the other sort are just skipped.
    if (!output || output->Items.empty() || !(output->Items.front().*member)) return targets;

    targets.reserve(output->Items.size());
    for (const Target& target : output->Items) {
        if (target.*member) targets.push_back(convert(target.*member));
    }
    return targets;
}

}  // namespace

Characters TargetProcessor::ProcessForCharacters(const TargetGraph* graph, const TargetProcessorInput& input,
                                                 const TargetDraws& draws) {
    return Take<Character*>(Process(graph, input, draws), &Target::Character, std::identity());
}

std::vector<TilePtr> TargetProcessor::ProcessForTiles(const TargetGraph* graph,
                                                      const TargetProcessorInput& input,
                                                      const TargetDraws& draws) {
    return Take<TilePtr>(Process(graph, input, draws), &Target::Tile,
                         [](const BaseTile* tile) { return TilePtr(*tile); });
}

const TargetValue* TargetProcessor::Process(const TargetGraph* graph, const TargetProcessorInput& input,
                                            const TargetDraws& draws) {
    if (!graph) {
        HvLogger::LogException(ArgumentException("The selected Target Asset is null"));
        return nullptr;
    }
    // The array only grows, and only here: steps hold references into it, which a resize during
    // the run would break. Three steps need 12 + 2 * 3 = 18 slots.
    _slots.resize(std::max(_slots.size(), TargetGraph::InputPorts + 2 * graph->Steps().size()));
    FillPorts(*graph, input, draws.Order);
    if (!FitsInput(*graph, input)) {
        HvLogger::LogWarning(
            "TargetProcessor: The initial inputs do not correspond to the selected Target Asset " +
            OrEmpty(graph->Asset().FriendlyName));
        return nullptr;
    }

    // Slots advance in the same pairs that TargetGraph::SlotOf reckons with. Both must change
    // together.
    std::size_t slot = TargetGraph::InputPorts;
    for (const TargetGraph::Step& step : graph->Steps()) {
        step.Process({*step.Node, step.InputSlots, step.FirstLinkedPort, _slots, _slots[slot],
                      _slots[slot + 1], draws, _database});
        slot += 2;
    }

    if (graph->OutputSlot() == TargetGraph::NoSlot) return nullptr;
    TargetValue& output = _slots[graph->OutputSlot()];
    // Only Nothing becomes null. An empty list of another kind is returned, so callers get an
    // empty result without a warning.
    if (output.Is == Kind::Nothing) return nullptr;
    GenerateOutput(output, *graph, input);
    return &output;
}

void TargetProcessor::FillPorts(const TargetGraph& graph, const TargetProcessorInput& input, Random& random) {
    // Both teams are filled without asking isRead, the casters first. Swapping them would hand
    // each team the other's random draws.
    for (const auto& [port, team] : {std::pair(InputNodeSourceTeamPort, input.CasterTeam),
                                     std::pair(InputNodeOpposingTeamPort, input.OpposingTeam)}) {
        auto& members = _slots[port].Become(Kind::CharacterList);
        for (Character* const member : team)
            members.push_back({member});
        if (input.ShufflesTeams) Shuffle(members, random);
    }

    const TargetGraph::Ports& isRead = graph.ReadPorts();
    const std::pair<int, Target> singles[] = {
        {InputNodeCharacterSourcePort, {input.Source}},
        {InputNodeTileSourcePort, {.Tile = input.Grid ? input.Grid->Tiles().front().Get() : nullptr}},
        {InputNodeCodeTargetSourcePort, {input.CodeTarget}},
        {InputNodeEquipmentOwner, {input.EquipmentOwner}},
        {InputNodeTriggerCaster, {input.TriggerCaster}},
        {InputNodeTriggerTarget, {input.TriggerTarget}},
        {TargetGraph::FocusedCharacterIndex, {input.FocusedCharacter}},
        {TargetGraph::EffectTagsIndex, {}},
    };
    for (const auto& [port, target] : singles) {
        // Unread ports may keep values from an earlier run, which does no harm because no step of
        // this graph links to them.
        if (isRead[port]) SetSingle(_slots[port], target);
    }
    for (const int port : {InputNodeTilesSourcePort, InputNodeBoardPort}) {
        if (isRead[port]) SetGrid(_slots[port], input);
    }
}

}  // namespace Havrel::Rules
