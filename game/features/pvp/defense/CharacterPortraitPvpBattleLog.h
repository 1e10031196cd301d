/*
 * Declares the battle log's portrait and the health bar it carries, along with the colours,
 * thresholds and opacity for drawing them. The look is a parameter of both Initialize and
 * SetHealth, and the portrait passes on to the bar what it was given.
 */
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/ui/portraits/CharacterPortrait.h"
#include "models/pvp/PvpDefenseLogModel.h"
#include "models/pvp/PvpPortraits.h"

namespace Havrel {

// The thresholds are shares of the maximum health, and the low one must stay below the medium one
// for the medium colour to appear. The alpha is out of 255.
inline constexpr PvpCharacterHealthBarInfo PvpUiSettings{.LowHealthColor = Color::Hex(0xFF0000),
                                                         .MediumHealthColor = Color::Hex(0xFFEB04),
                                                         .HighHealthColor = Color::Hex(0x00FF00),
                                                         .LowHealthThreshold = 0.3f,
                                                         .MediumHealthThreshold = 0.6f,
                                                         .AlphaToApplyOnDefeatedComponents = 190};

/// What a character had left.
class PvpBattleLogHealthBar final : public Component {
public:
    static void Build(Builder<PvpBattleLogHealthBar>& ui);

    /// Without a maximum it is empty.
    void SetHealth(int current, int maximum, const PvpCharacterHealthBarInfo& look) const;

private:
    Wired<Image> _fillImage;
    Wired<TextComponent> _textualValue;
};

/// A character as a battle has left it.
class CharacterPortraitPvpBattleLog final : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitPvpBattleLog>& ui);

    void Initialize(const PvpLogCharacter& character, const PvpCharacterHealthBarInfo& look);

private:
    // The card's own group: its alpha fades the portrait together with what lies on it, the health
    // bar included.
    Wired<CanvasGroup> _fading;
    Wired<GameObject> _mfxDarken;
    Wired<Image> _defeatSignImage;
    Wired<PvpBattleLogHealthBar> _healthBar;
};

}  // namespace Havrel
