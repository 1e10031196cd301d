#pragma once

#include <initializer_list>
#include <string_view>

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ControllerBuilder.h"

// The clips and controllers that most templates need. Each can be written on.

namespace Ostrel {

/// A state without length: `Look("Claimed").Alpha(icon, {0.4f}).Active(check, {true})`.
inline ClipBuilder Look(std::string name) { return ClipBuilder(std::move(name)); }

/// The clips "In" and "Out", for the object that plays them.
ClipBuilder Fade(float seconds);
ClipBuilder FadeOut(float seconds);
/// "In": grows a little while it fades in.
ClipBuilder Pop(float seconds);
/// "Pulse": swells and shrinks, again and again.
ClipBuilder Pulse(float seconds, float scale = 1.08f);

/// One state for each look, which the trigger of its name leads to. A plain name is the template's own look.
ControllerBuilder Switch(std::initializer_list<ClipBuilder> looks);
template <class... Looks>
ControllerBuilder Switch(const ClipBuilder& first, const Looks&... others) {
    return Switch({first, ClipBuilder(others)...});
}

/// Two looks, between which a boolean chooses.
ControllerBuilder SwitchBy(std::string_view flag, const ClipBuilder& off, const ClipBuilder& on);

}  // namespace Ostrel
