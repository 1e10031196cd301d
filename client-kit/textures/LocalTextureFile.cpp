/*
 * Stores textures as files below the persistent data folder and reads them back. Saving and
 * loading both go through `Locate`, which maps a path into that folder or throws. Both turn
 * standard exceptions into an empty result or false, so a caller can't tell a refused path from a
 * missing or damaged file.
 */
#include "client-kit/textures/LocalTextureFile.h"

#include <algorithm>
#include <filesystem>

#include "client-kit/textures/PvrRuntimeUtils.h"
#include "engine/application/Application.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"

namespace Brannoc::LocalTextureFile {

namespace {

namespace fs = std::filesystem;

fs::path Locate(std::string_view imagePath) {
    // Joining an absolute path would replace the data folder, so the root is dropped: "/a/b.pvr"
    // becomes "a/b.pvr".
    const fs::path relative = fs::path(imagePath).relative_path();
    const bool leadsOut = std::ranges::count(relative, "..") > 0 || imagePath.find('\0') != imagePath.npos;
    // With an empty data folder the result would be relative to the working directory.
    if (leadsOut || !relative.has_filename() || Application::PersistentDataPath().empty()) {
        throw ArgumentException("This is no file of the data folder.", "imagePath");
    }
    return Application::PersistentDataPath() / relative;
}

}  // namespace

std::optional<RawTexture> TryLoad(std::string_view imagePath) {
    try {
        const auto file = ReadFile(Locate(imagePath));
        if (!file) return std::nullopt;
        RawTexture texture = PvrRuntimeUtils::ReadLocalData(*file);
        texture.Create(false, false, {});  // a damaged file must not keep the texture from being downloaded
        return texture;
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

bool TrySave(std::string_view imagePath, const Texture& texture) {
    try {
        const fs::path path = Locate(imagePath);
        // Writing a file doesn't create its folders, and a path such as "a/b.pvr" needs "a" first.
        fs::create_directories(path.parent_path());
        WriteFile(path, PvrRuntimeUtils::GenerateLocalData(RawTexture::Of(texture)), Flush::Later);
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

}  // namespace Brannoc::LocalTextureFile
