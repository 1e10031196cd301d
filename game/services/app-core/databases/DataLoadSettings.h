#pragma once

namespace Havrel::DataLoadSettings {

/// Where the design records come from.
enum class Mode { Remote, User };

// A player's client only ever takes the server's.
constexpr Mode GetCurrentLoadMode() noexcept { return Mode::Remote; }
constexpr void SetLoadMode(Mode) noexcept {}

}  // namespace Havrel::DataLoadSettings
