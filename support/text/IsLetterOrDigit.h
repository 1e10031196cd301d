#pragma once

namespace Ovrin {

/// In any script.
bool IsLetterOrDigit(char32_t character) noexcept;

}  // namespace Ovrin
