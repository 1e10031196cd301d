#pragma once

#include "backend/storage/directories/IDirectory.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class IAssetPackage;

/// The folders that the platform gives the application.
struct DirectoryManager final : Trackable {
    /// All in memory, and empty.
    DirectoryManager();
    /// The engine's. Those that it doesn't have are in memory.
    explicit DirectoryManager(Ref<IAssetPackage> package);

    std::shared_ptr<IDirectory> Persistent;
    std::shared_ptr<IDirectory> Temporary;
    /// These came with the game and are only read.
    std::shared_ptr<IDirectory> Data;
    std::shared_ptr<IDirectory> Streaming;
};

}  // namespace OvrinNet
