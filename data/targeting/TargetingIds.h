#pragma once

// Where the nodes of a targeting graph are wired to each other. Links name a node and one of its output
// ports; a node's links stand in the order of its input ports.

namespace Havrel::TargetingIds {

inline constexpr int InputNodeId = -2;
inline constexpr int OutputNodeId = -1;

// What the input node offers
inline constexpr int InputNodeCharacterSourcePort = 0;
inline constexpr int InputNodeTileSourcePort = 1;
inline constexpr int InputNodeTilesSourcePort = 2;
inline constexpr int InputNodeSourceTeamPort = 3;
inline constexpr int InputNodeOpposingTeamPort = 4;
inline constexpr int InputNodeBoardPort = 5;
inline constexpr int InputNodeCodeTargetSourcePort = 6;
inline constexpr int InputNodeEquipmentOwner = 7;
inline constexpr int InputNodeTriggerCaster = 8;
inline constexpr int InputNodeTriggerTarget = 9;

inline constexpr int OutputMultiNodePort = 0;

// Filters
inline constexpr int FilterInputPort = 0;
inline constexpr int ColorAdvantageFilterInput0Port = 0;
inline constexpr int ColorAdvantageFilterInput1Port = 1;
inline constexpr int FilterAcceptPort = 0;
inline constexpr int FilterRejectedPort = 1;

// Sorters
inline constexpr int SorterInputPort = 0;
inline constexpr int SorterOutputPort = 0;

// Operators
inline constexpr int ClampInputPort = 0;
inline constexpr int CombineInputPort = 0;
inline constexpr int ExceptInput0Port = 0;
inline constexpr int ExceptInput1Port = 1;
inline constexpr int IntersectInput0Port = 0;
inline constexpr int IntersectInput1Port = 1;
inline constexpr int ConditionIfInputPort = 0;
inline constexpr int ConditionThenInputPort = 1;
inline constexpr int ConditionElseInputPort = 2;
inline constexpr int OperatorOutputPort = 0;

}  // namespace Havrel::TargetingIds
