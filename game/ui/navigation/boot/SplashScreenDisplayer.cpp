/*
 * Shows a card with the game's name for `Seconds` of real time, destroys it, and only then
 * completes the task, so those who wait go on when the card has been dismissed.
 */
#include "game/ui/navigation/boot/SplashScreenDisplayer.h"

#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {
namespace {

class TitleCard final : public Component {
public:
    static void Build(Builder<TitleCard>& ui) { ui.Screen().Centered().Display("Havrel"); }
};

}  // namespace

Routine SplashScreenDisplayer::Display() {
    const Ref<GameObject> card = Instantiate(TemplateOf<TitleCard>())->GetGameObject();
    co_yield WaitForRealSeconds(Seconds);
    Destroy(card);
    _finished.TrySetResult();
}

}  // namespace Havrel
