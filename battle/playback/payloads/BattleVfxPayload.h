#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "match3/tiles/TilePtr.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

struct ScriptableObjectDataRef;

/// One play of a visual effect.
struct BattleVfxPayload {
    enum class Kind {
        Ability,  // also basic attacks, and what happens to characters
        StatusEffect,
        Lingering,
        Enemy,
    };

    bool IsPlayerVfx() const noexcept { return !CasterModel || CasterModel->IsOnPlayerTeam(); }

    Kind Is = Kind::Ability;
    /// Null where the design data has none, which a defeat or a revival has to get over.
    std::shared_ptr<const ScriptableObjectDataRef> DataRef{};
    std::vector<IBattleCharacterModel*> CharacterTargets{};
    /// Clones, which stay where they stood.
    std::vector<TilePtr> TileTargets{};
    IBattleCharacterModel* CasterModel = nullptr;
    /// The class of the ability's effect that it shows, if any.
    const RecordType* AbilityEffectSource = nullptr;
    float Speed = 1;

    // Among the hits of one ability
    int VfxPayloadCount = 0;  // from 1
    bool IsSubsequentAttack = false;
    bool IsFinalAttack = false;

    // Chosen when it plays
    bool ShouldFlipVfx = false;
    int RandomRotationOnZAxis = 0;

    // Of status effects: those that come, or the tag of the one that lingers
    std::vector<std::shared_ptr<Havrel::StatusEffect>> StatusEffects{};
    std::int32_t StatusEffectTag = 0;

    // Of an enemy's own effect
    bool ShouldHold = false;  // its last frame
    bool IsVfxIntro = false;  // the targets are revealed when it starts
};

}  // namespace Havrel
