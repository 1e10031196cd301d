/*
 * Plays a titled banner on a clip and tells its caller of the soft end, either from the clip or
 * when the routine ends.
 */
#pragma once

#include <utility>

#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// The banner between two waves.
class WaveTransitionView final : public Component {
public:
    static void Build(Builder<WaveTransitionView>& ui);

    Routine PlayWaveTransition(Handler<> softCompleteCallback, bool isFinal);
    bool IsPlaying() const { return _animation->IsPlaying(); }
    // Empties the field before calling, so a callback that starts another transition doesn't have
    // its new handler wiped afterwards.
    void WaveTransitionSoftComplete() { std::exchange(_callback, nullptr)(); }

private:
    Wired<ClipPlayer> _animation;
    Wired<TextComponent> _text;
    Handler<> _callback;
};

}  // namespace Havrel
