#pragma once

#include "core/Namespaces.h"

// How far strongholds can be raised, and at what price. The tracks that are asked for have to be in the
// configuration.

namespace Havrel {

struct PvpConfig;

int MaxLevel(const PvpConfig& config);
int MaxTechTier(const PvpConfig& config);
int MaxStarRating(const PvpConfig& config);

/// What it costs to fill a tech slot, by its position from 0, in a tier, counted from 1.
int GetEquipSoftCashCost(const PvpConfig& config, int index, int gearTier);

/// What it costs to raise the stars of a stronghold from one rating to another.
int GetStarRankUpSoftCashCost(const PvpConfig& config, int oldStarRating, int newStarRating);

}  // namespace Havrel
