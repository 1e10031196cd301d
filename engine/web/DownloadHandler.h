#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// Takes the body of a response as it arrives. The engine's network thread calls it; whoever sent the request
/// looks at it once the request is done.
class DownloadHandler {
public:
    virtual ~DownloadHandler() = default;

    /// False gives up the request: the body can't be used.
    virtual bool Receive(std::string_view bytes) = 0;
};

/// Keeps the whole body in memory.
class BufferDownloadHandler final : public DownloadHandler {
public:
    bool Receive(std::string_view bytes) override {
        Data.append(bytes);
        return true;
    }

    std::string Data;
};

}  // namespace Ostrel
