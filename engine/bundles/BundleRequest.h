#pragma once

#include <memory>
#include <string>

#include "core/routines/AsyncOperation.h"

namespace Ostrel {

class AssetBundle;
class WebOperation;

/// A bundle on its way from a file or a server.
class BundleRequest final : public AsyncOperation {
public:
    /// As `AssetBundle::LoadFromFile`, but later in the frame or in the next.
    static std::shared_ptr<BundleRequest> FromFile(std::string name, std::string path);

    /// Takes that version from the `BundleCache`; else downloads it and leaves it there.
    static std::shared_ptr<BundleRequest> Download(std::string name, std::string url, std::string hash);

    /// From 0 to 1.
    float DownloadProgress() const;

    /// None before it is done, and when there is no such bundle.
    const std::shared_ptr<AssetBundle>& Bundle() const noexcept { return _bundle; }
    /// Empty unless a download has failed.
    const std::string& Error() const noexcept { return _error; }

private:
    bool TakeFromCache(const std::string& name, const std::string& hash);
    void TakeAnswer(const std::string& name, const std::string& hash);

    std::shared_ptr<WebOperation> _transfer;
    std::shared_ptr<AssetBundle> _bundle;
    std::string _error;
};

}  // namespace Ostrel
