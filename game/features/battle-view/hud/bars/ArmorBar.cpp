/*
 * Gives a bar an entrance when it first fills and a shattering exit when it runs empty. Bar calls
 * the two hooks before and after a glide, and the exit clip's end switches the object off.
 */
#include "game/features/battle-view/hud/bars/ArmorBar.h"

#include "game/features/battle-view/hud/bars/BarSplits.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ArmorBar::Build(Builder<ArmorBar>& ui) {
    ui.BuildBase<Bar>();
    ui->SetColor(Color::Hex(0xD8E4F5));
    BarSplits::Cover(ui, 15, 2);
    ui->_appearance = ui.Plays(ClipBuilder("Intro", 0.25f).Scale(Itself, {1.4f, 1}).Alpha(Itself, {0, 1}))
                          .Clip(ClipBuilder("Destroy", 0.25f).Scale(Itself, {1, 1.4f}).Alpha(Itself, {1, 0}));
}

void ArmorBar::CheckBeforeFillAnimation(bool falls) {
    // The fill hasn't moved yet, so a ratio of zero means that the armour is new.
    if (!falls && FilledRatio() == 0) _appearance->Play("Intro");
    Bar::CheckBeforeFillAnimation(falls);
}

void ArmorBar::CheckAfterFillAnimation() {
    if (TargetRatio() == 0) _appearance->Play("Destroy", Bind<&ArmorBar::OnShattered>(this));
}

void ArmorBar::OnShattered() {
    // A new target may have arrived while the clip played; without this second look, refilled
    // armour would be hidden.
    if (TargetRatio() == 0) SetActive(false);
}

}  // namespace Havrel
