#pragma once

#include <memory>
#include <string_view>

#include "engine/audio/AudioClip.h"

namespace Ostrel {

/// Makes a clip of parts that sound together, apart by `|`. A part is an instrument, its volume, the seconds
/// of one step, and then the steps:
///
///     bell 0.5 0.1 C5 E5 G5+C6 - - | drum 0.8 0.2 C2 . *
///
/// `+` joins notes to a chord, `-` holds the step before, `.` is a rest, and a last `*` repeats the part for
/// as long as the longest one. Anything else is a `FormatException`.
std::shared_ptr<AudioClip> ReadNotes(std::string_view text);

}  // namespace Ostrel
