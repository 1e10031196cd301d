/*
 * Picks an implementation for each platform folder: files where there is a path, memory where the
 * path is empty, and the asset package for streaming when one is given. Without a package,
 * Streaming is the same object as Data, so Data must stay declared before it.
 */
#include "backend/storage/directories/DirectoryManager.h"

#include "backend/storage/directories/AndroidAssetDirectory.h"
#include "backend/storage/directories/FileDirectory.h"
#include "backend/storage/directories/MemoryDirectory.h"
#include "engine/application/Application.h"

namespace OvrinNet {

namespace {

std::shared_ptr<IDirectory> FolderAt(const std::string& path, bool isReadOnly = false) {
    if (path.empty()) return std::make_shared<MemoryDirectory>();
    // FileDirectory refuses relative paths.
    return std::make_shared<FileDirectory>(std::filesystem::absolute(path), isReadOnly);
}

}  // namespace

DirectoryManager::DirectoryManager()
    : Persistent(FolderAt("")), Temporary(FolderAt("")), Data(FolderAt("")), Streaming(Data) {}

DirectoryManager::DirectoryManager(Ref<IAssetPackage> package)
    : Persistent(FolderAt(Application::PersistentDataPath())),
      Temporary(FolderAt(Application::TemporaryCachePath())),
      Data(FolderAt(Application::DataPath(), true)),
      Streaming(package ? std::make_shared<AndroidAssetDirectory>(package) : Data) {}

}  // namespace OvrinNet
