#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "core/events/Handler.h"
#include "core/tasks/Task.h"
#include "engine/textures/Sprite.h"
#include "game/services/app-core/cdn/CdnFileCache.h"

namespace Havrel {

/// Fetches pictures, texts and videos from the content server, each once at a time, and asks for a file that
/// is on the device only whether it has changed. Paths count from the server's address. What can't be had,
/// and a path that leads elsewhere, gives null and a warning.
class CdnLoader final : public Trackable {
public:
    using Image = std::shared_ptr<const Sprite>;
    using File = std::shared_ptr<const std::string>;
    /// Throws for a body that is of no use. One from the server then isn't kept, and one from the device is
    /// fetched again.
    using Use = std::function<void(const std::string& body)>;

    /// Each environment has a cache of its own. Refuses what is no web address.
    void Init(std::string cdnUrl, std::string_view environment);
    const std::string& CdnUrl() const noexcept { return _cdnUrl; }

    bool IsAssetCurrentlyLoading(std::string_view path) const { return _assetsLoading.Contains(path); }

    /// A picture that was loaded before comes at once.
    Task<Image> LoadImageAsync(std::string path);
    Task<File> LoadTextAsync(
        std::string path, Use use = [](const std::string&) {});

    /// The same for callers that are no coroutines. A handler whose object has gone meanwhile isn't called.
    void LoadImage(std::string path, Handler<Image> callback);
    void LoadText(std::string path, Handler<File> callback);
    void PreloadVideo(std::string path, Handler<File> callback) {
        LoadText(std::move(path), std::move(callback));
    }

private:
    Task<File> Fetch(const std::string& path, Use use);
    Task<File> Download(std::string path, Use use);
    Task<File> Revalidate(std::string path, Use use);

    std::string _cdnUrl;
    std::optional<CdnFileCache> _cache;
    OrderedDictionary<std::string, Task<File>> _assetsLoading;
    OrderedDictionary<std::string, Image> _images;
    OrderedDictionary<std::string, File> _texts;
};

}  // namespace Havrel
