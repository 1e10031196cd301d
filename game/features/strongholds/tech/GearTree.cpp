/*
 * Fades a node in or out by triggers of one animator, whose clips raise an event at their end.
 */
#include "game/features/strongholds/tech/GearTree.h"

#include "core/events/SetListener.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GearTree::Build(Builder<GearTree>& ui) {
    constexpr float Seconds = 0.12f;
    ui->_animator = ui.Animate(Switch(
        "Shown",
        ClipBuilder("FadeIn", Seconds).Alpha(Itself, {0, 1}).Then(&GearTree::_fadeInCompleteCallback),
        ClipBuilder("FadeOut", Seconds).Alpha(Itself, {1, 0}).Then(&GearTree::_fadeOutCompleteCallback)));
}

void GearTree::FadeIn(Handler<> completeCallback) {
    // The listener is set before the trigger, so the clip finds it at its end. It takes the place
    // of the former one, so an old callback is not run again.
    SetListener(_fadeInCompleteCallback, std::move(completeCallback));
    _animator->SetTrigger("FadeIn");
}

void GearTree::FadeOut(Handler<> completeCallback) {
    SetListener(_fadeOutCompleteCallback, std::move(completeCallback));
    _animator->SetTrigger("FadeOut");
}

}  // namespace Havrel
