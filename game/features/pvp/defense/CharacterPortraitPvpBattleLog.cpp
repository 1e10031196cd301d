/*
 * Draws a character on the usual portrait card with a health bar added, and marks the defeated
 * with a dark cover, a skull and a lower opacity. Initialize decides on defeat from the current
 * health and hands the figures on to the bar, which works out its own fill, colour and text.
 */
#include "game/features/pvp/defense/CharacterPortraitPvpBattleLog.h"

#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void PvpBattleLogHealthBar::Build(Builder<PvpBattleLogHealthBar>& ui) {
    ui.AsOverlay().On(Surface::Well).Pad(0).Height(32);
    const auto fill = ui.Area("Fill").Cover(-5).With<Image>();
    fill->SetType(ImageType::Filled);
    fill->SetFillMethod(FillMethod::Rightwards);
    ui->_fillImage = fill;
    ui->_textualValue = ui.Number().Named("Health").FontSize(24).Cover().Centered();
}

void PvpBattleLogHealthBar::SetHealth(int current, int maximum, const PvpCharacterHealthBarInfo& look) const {
    // Negative health counts as 0. A maximum of 0 or less also gives 0, which keeps the division
    // below from having a zero divisor.
    const int left = maximum > 0 ? std::max(current, 0) : 0;
    const float share = left > 0 ? static_cast<float>(left) / static_cast<float>(maximum) : 0;
    // Health above the maximum, such as 120 of 100, gives a share of 1.2: the fill stops at full
    // while the text still says 120.
    _fillImage->SetFillAmount(Clamp01(share));
    // The low threshold has to be tested first, as a low share is below the medium one too. With
    // 0.3 and 0.6, 25 of 100 is low, 45 is medium and 80 is high.
    _fillImage->SetColor(share <= look.LowHealthThreshold      ? look.LowHealthColor
                         : share <= look.MediumHealthThreshold ? look.MediumHealthColor
                                                               : look.HighHealthColor);
    _textualValue->SetText(left);
}

void CharacterPortraitPvpBattleLog::Build(Builder<CharacterPortraitPvpBattleLog>& ui) {
    BuildCard({ui, ui.Self()}, {152, 190}, {.Level = true, .Role = true});
    ui->_fading = ui;
    const auto face = ui.Find("Face");
    ui->_mfxDarken = face.Backdrop(Surface::Shade).Named("Darken");
    ui->_defeatSignImage =
        face.Icon("icon skull border=#0A0D20", 76).Named("Defeated").Pin(Align::Center, Align::Center);
    ui->_healthBar = ui.Add<PvpBattleLogHealthBar>();
}

void CharacterPortraitPvpBattleLog::Initialize(const PvpLogCharacter& character,
                                               const PvpCharacterHealthBarInfo& look) {
    CharacterPortrait::Initialize(character.Character);
    const bool isDefeated = character.CurrentHealth < 1;
    _mfxDarken->SetActive(isDefeated);
    Activate(_defeatSignImage, isDefeated);
    _defeatSignImage->SetColor(
        ColorSwatches::Pvp::GetBattleLogDefeatedSignColor(EnumName(Model()->Data()->Color())));
    _healthBar->SetHealth(character.CurrentHealth, character.MaxHealth, look);
    // The setting runs from 0 to 255 and the group's alpha from 0 to 1, so 190 becomes about 0.75.
    // The other branch puts back 1, so a portrait filled again doesn't stay faded.
    _fading->Alpha = isDefeated ? static_cast<float>(look.AlphaToApplyOnDefeatedComponents) / 255 : 1;
}

}  // namespace Havrel
