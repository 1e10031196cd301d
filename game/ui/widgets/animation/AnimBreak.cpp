/*
 * Waits a newly drawn time before each trigger, the first included; a minimum above the maximum
 * starts no loop.
 */
#include "game/ui/widgets/animation/AnimBreak.h"

#include "engine/math/GlobalRandom.h"

namespace Havrel {

void AnimBreak::OnStarted() {
    if (MinimumDelay <= MaximumDelay) StartCoroutine(BreakNowAndThen());
}

Routine AnimBreak::BreakNowAndThen() {
    while (true) {
        co_yield WaitForSeconds(GlobalRandom::Range(MinimumDelay, MaximumDelay));
        Target->SetTrigger("toBreak");
    }
}

}  // namespace Havrel
