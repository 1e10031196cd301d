#pragma once

#include <string>

#include "game/ui/widgets/basic/TextComponent.h"

namespace Ostrel {
class ClipPlayer;
}

namespace Havrel {

/// A short text that rises over the screen and fades. It is active only while it plays.
class FloatingNotificationObject final : public Component {
public:
    struct Parameters {
        /// Localised already.
        std::string Text;
        bool InterruptOthers = false;
    };

    static void Build(Builder<FloatingNotificationObject>& ui);

    void Play(std::string text);
    void Interrupt();
    bool IsPlaying() const noexcept { return _isPlaying; }

private:
    Wired<TextComponent> _text;
    Wired<ClipPlayer> _animation;
    bool _isPlaying = false;
};

}  // namespace Havrel
