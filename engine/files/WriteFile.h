#pragma once

#include <string>
#include <string_view>

#include "core/errors/Errors.h"

namespace Ostrel {

enum class Flush {
    /// Waits for the disk, which may take a whole frame.
    Now,
    /// For caches, and for what is written all the time. Should the power go within the next minute, the file
    /// may be left empty; a crash of the game does no harm.
    Later
};

enum class Readers { Everybody, Owner };

class DiskFullException : public IOException {
public:
    using IOException::IOException;
};

/// Replaces the file's contents, or on any failure leaves it as it was and throws an `IOException`: at no
/// moment is there half a file, not even when the power goes.
void WriteFile(const std::string& path, std::string_view contents, Flush flush = Flush::Now,
               Readers readers = Readers::Everybody);

}  // namespace Ostrel
