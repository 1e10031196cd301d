#pragma once

#include <cstddef>
#include <memory>

#include "core/Namespaces.h"

namespace Ovrin {

class Record;

/// Makes records of one class.
struct RecordFactory {
    std::size_t Size;
    Record* (*Construct)(void* memory);

    /// The record and its reference count share one block of memory, as with `std::make_shared`, which would
    /// bring new code for each of several hundred classes.
    std::shared_ptr<Record> MakeShared() const;
};

}  // namespace Ovrin
