/*
 * Turns two trophy counts into a level of difficulty and lights one to three bars for it. LevelOf
 * does the reckoning and needs no widget; Initialize paints its result on the bars that Build has
 * made, from the lowest to the highest.
 */
#include "game/features/pvp/matchmaking/PvpDifficultyIndicator.h"

#include "data/PvpConfig.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvpDifficultyIndicator::Build(Builder<PvpDifficultyIndicator>& ui) {
    ui.AsRow().On(Surface::Well).Pad(12, 10).Gap(6).ContentY(Align::End);
    for (const float height : {22.f, 36.f, 50.f})
        ui->_difficultyBars.push_back(ui.Area("Bar").Size(16, height).With<Image>());
}

OpponentDifficulty PvpDifficultyIndicator::LevelOf(int playerTrophies, int opponentTrophies,
                                                   const PvpConfig& config) noexcept {
    // Keeps the division below from a zero divisor. Against a player with 0 trophies, 1 trophy is
    // already hard, and 0 is easy.
    if (playerTrophies == 0)
        return opponentTrophies > 0 ? OpponentDifficulty::Hard : OpponentDifficulty::Easy;
    // If the ratios were 0.8 for easy and 1.1 for hard, 900 against 1000 would give 0.9, which is
    // medium. Exactly 0.8 is medium too.
    const float ratio = static_cast<float>(opponentTrophies) / static_cast<float>(playerTrophies);
    if (ratio >= config.HardDifficultyRatio) return OpponentDifficulty::Hard;
    return ratio >= config.EasyDifficultyRatio ? OpponentDifficulty::Medium : OpponentDifficulty::Easy;
}

void PvpDifficultyIndicator::Initialize(int playerTrophies, int opponentTrophies,
                                        const PvpConfig& config) const {
    constexpr Color DifficultyColors[] = {Theme::Good, Theme::Warning, Theme::Bad};
    // Serves as index and as number of the last lit bar, so the enum has to run 0, 1, 2 from easy
    // to hard.
    const int level = static_cast<int>(LevelOf(playerTrophies, opponentTrophies, config));
    // All bars get the colour of the level. Those above it turn transparent but keep their place,
    // so medium lights two of three.
    for (int bar = 0; bar < std::ssize(_difficultyBars); ++bar)
        _difficultyBars[bar]->SetColor(DifficultyColors[level].WithAlpha(bar <= level ? 1 : 0));
}

}  // namespace Havrel
