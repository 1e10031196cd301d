#pragma once

#include "sdk/events/MessageBox.h"

namespace Talvera {

/// A batch of events: the body of one upload, and the contents of its file.
struct AvroMessageBox {
    /// With a new id.
    static AvroMessageBox Of(const Events::MessageBox& box);

    /// The encoded events that it holds. None if it is damaged.
    std::vector<std::span<const std::byte>> EventBytes() const;

    std::string Id;
    std::vector<std::byte> AvroBytes;
    /// It has a file.
    bool Persisted = false;
    /// Where writing that failed: the files of its events, which stand in for it until it is accepted.
    std::vector<std::string> EventFiles;
};

}  // namespace Talvera
