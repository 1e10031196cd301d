#pragma once

namespace Havrel {

/// In the order of the editor's tabs.
enum class ProfileElementEnum { Portraits, Frames, Titles };

}  // namespace Havrel
