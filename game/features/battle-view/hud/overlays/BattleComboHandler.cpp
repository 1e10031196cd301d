/*
 * Shows a short cheer over the battle as the cascades of a move add up, a phrase together with the
 * count. PlayComboClip filters and caps the number, then starts Play as a coroutine, which waits
 * for a running clip, fills both labels, shows the body, plays the clip and hides the body again.
 */
#include "game/features/battle-view/hud/overlays/BattleComboHandler.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattleComboHandler::Build(Builder<BattleComboHandler>& ui) {
    ui.AsOverlay().Size(900, 220);
    const auto body = ui.Column("Body").Cover().Gap(0).Centered().Hidden();
    ui->_body = body;
    ui->_flavorText = body.Display().FontSize(96);
    ui->_comboText = body.Number().FontSize(52).Centered();
    ui->_animator = ui.Clip(ClipBuilder("Combo", 0.85f)
                                .Scale(body, {0.3f, 1}, {.To = 0.22f, .Ease = Ease::OutBack})
                                .Turn(body, {-10, 3}, {.To = 0.22f})
                                .Alpha(body, {1, 0}, {.From = 0.65f}));
}

void BattleComboHandler::PlayComboClip(int comboNumber) {
    // Odd counts and anything below 2 are ignored. The cap applies to the number shown as well as
    // to the phrase, so a combo of 14 is announced as 10.
    if (comboNumber >= 2 && comboNumber % 2 == 0) StartCoroutine(Play(std::min(comboNumber, MaxComboSteps)));
}

Routine BattleComboHandler::Play(int comboNumber) {
    if (_animator->IsPlaying())
        HvLogger::LogWarning(
            "Animator still playing, wait for current animation to finish before proceeding");
    // The labels are shared, so setting them earlier would change the text of the cheer still on
    // screen.
    while (_animator->IsPlaying())
        co_yield NextFrame;
    _flavorText->SetText(LocalizationUtil::Localize(fmt::format("IDS_BATTLE_COMBO{}_FEED", comboNumber)));
    _comboText->SetText(LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize("IDS_BATTLE_COMBO_FEED"), "NumCombo", std::to_string(comboNumber)));
    _body->SetActive(true);
    co_yield _animator->Play();
    // Stays visible if another waiting cheer has started the clip by now.
    _body->SetActive(_animator->IsPlaying());
}

}  // namespace Havrel
