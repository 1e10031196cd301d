/*
 * Fades a full black plate away to reveal the battle, and later fades it back in with the victory
 * title on top.
 */
#include "game/features/battle-view/hud/overlays/BlackScreenIntroduction.h"

#include "game/features/battle-view/hud/HudLayout.h"

namespace Havrel {

void BlackScreenIntroduction::Build(Builder<BlackScreenIntroduction>& ui) {
    HudLayout::SortAlone(ui, SortingLayer::Popups, 2);
    HudLayout::Plate(ui, "panel fill=#000000 radius=0", Space::Tiny);
    const auto victory = ui.Overlay("Victory").Cover().Hidden();
    victory.Display("IDS_BATTLE_WIN_TITLE").FontSize(150).Plays(Pop(0.4f));
    ui->_victory = victory;
    ui->_animation = ui.Clip(Fade(0.8f)).Clip(FadeOut(0.5f));
}

Routine BlackScreenIntroduction::PlayIntroductionFading() {
    co_yield _animation->Play("Out");
    // Switched off once fully faded, which is why the outro has to activate the object before it
    // plays.
    GetGameObject()->SetActive(false);
}

Routine BlackScreenIntroduction::PlayOutroFading() {
    _victory->SetActive(true);
    GetGameObject()->SetActive(true);
    co_yield _animation->Play("In");
    // Holds the title for 1.2 seconds before whoever awaits this routine goes on.
    co_yield WaitForSeconds(1.2f);
}

}  // namespace Havrel
