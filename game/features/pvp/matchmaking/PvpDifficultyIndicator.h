#pragma once

#include "data/OpponentDifficulty.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

struct PvpConfig;

/// One, two or three bars for how hard an opponent is.
class PvpDifficultyIndicator final : public Component {
public:
    static void Build(Builder<PvpDifficultyIndicator>& ui);

    /// Unlike for the trophies that a win brings, the upper ratio itself counts as hard.
    static OpponentDifficulty LevelOf(int playerTrophies, int opponentTrophies,
                                      const PvpConfig& config) noexcept;

    void Initialize(int playerTrophies, int opponentTrophies, const PvpConfig& config) const;

private:
    std::vector<Wired<Image>> _difficultyBars;
};

}  // namespace Havrel
