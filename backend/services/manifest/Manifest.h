#pragma once

#include "backend/core/tasks/AsyncTask.h"
#include "backend/services/manifest/ManifestCache.h"

namespace OvrinNet {
class BuildInformation;
class IHttpProtocol;
class IPlatformInformation;
}  // namespace OvrinNet

namespace OvrinNet::WebServices {

/// Fetches the list of this build's downloadable files. It fails with a `ManifestException`.
class Manifest final : public AsyncTask {
public:
    static constexpr std::size_t MostTags = 3;

    Manifest(Ref<IHttpProtocol> protocol, Ref<ManifestCache> cache, std::string baseUrl)
        : _protocol(std::move(protocol)), _cache(std::move(cache)), _baseUrl(std::move(baseUrl)) {}

    /// Runs the task for some of the files only.
    Routine Fetch(std::string prefix, std::vector<std::string> tags = {});

    /// Of the latest run that succeeded.
    Assets::ServerManifest Response;

private:
    Task<> RunImplAsync(CancellationToken cancellation) override {
        return Get({}, {}, std::move(cancellation));
    }
    Task<> Get(std::string prefix, std::vector<std::string> tags, CancellationToken cancellation);
    Task<std::string> Download(std::string url, CancellationToken cancellation);

    const Ref<IHttpProtocol> _protocol;
    const Ref<ManifestCache> _cache;
    const std::string _baseUrl;
};

class ManifestFactory final : public Trackable {
public:
    ManifestFactory(Ref<IHttpProtocol> protocol, Ref<ManifestCache> cache, Ref<IPlatformInformation> platform,
                    Ref<BuildInformation> build, Ref<NetworkInformation> network);

    std::shared_ptr<Manifest> Create() const {
        return std::make_shared<Manifest>(_protocol, _cache, _baseUrl);
    }

private:
    const Ref<IHttpProtocol> _protocol;
    const Ref<ManifestCache> _cache;
    std::string _baseUrl;
};

}  // namespace OvrinNet::WebServices
