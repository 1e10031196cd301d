/*
 * Loads files from the content server, keeps them on the device and hands their bytes to a Use.
 * The loading methods go through Fetch, which joins loads of the same path, then Download, which
 * turns failures into a null file, and Revalidate, which talks to the server and the CdnFileCache.
 * Init must run first, as it sets the address and creates the cache. Images stay in memory once
 * loaded, while texts are asked for again each time.
 */
#include "game/services/app-core/cdn/CdnLoader.h"

#include <fmt/format.h>

#include "client-kit/textures/PvrImage.h"
#include "core/tasks/AsyncOperationAwaiter.h"
#include "data/logging/HvLogger.h"
#include "engine/application/Application.h"
#include "engine/web/WebRequest.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/Text.h"
#include "support/text/UrlUtility.h"

namespace Havrel {
namespace {

constexpr int NotModified = 304;
constexpr std::chrono::seconds DownloadTimeout{120};
constexpr std::uint64_t MostFileBytes = 256 * 1024 * 1024;

// Without a slash, rfind gives npos, and adding 1 wraps it to 0, so the whole path is the name.
// "news/a.pvr" gives "a.pvr".
std::string_view FileNameOf(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// Paths come from mail and live events, and their last part names a file on the device.
bool IsSafe(std::string_view path) {
    const std::string_view name = FileNameOf(path);
    // The name must not be that of the cache's own version file, which a download would overwrite.
    // "news/" fails because no name is left after the slash.
    return !path.starts_with('/') && path.find("..") == path.npos && path.find('\0') == path.npos &&
           !name.empty() && name != "." && name != CdnFileCache::AssetCacheVersionName;
}

std::string AddressOf(std::string base, std::string_view path) {
    if (base.ends_with('/')) base.pop_back();
    // Each segment is encoded by itself, so the slashes between them survive.
    for (const std::string_view segment : Split(path, '/'))
        base.append("/").append(UrlUtility::Encode(segment));
    return base;
}

// The result tells Revalidate whether the body was usable, since one that wasn't must not reach
// the cache.
bool TryUse(const CdnLoader::Use& use, std::string_view path, const std::string& body) try {
    use(body);
    return true;
} catch (const Exception& error) {
    HvLogger::LogHvError(fmt::format("CDN Loading Promise for {} failed.\nError: {}", path, error.what()));
    return false;
}

// Both parameters are taken by value, so they live in the coroutine until the load is done.
template <class T>
Task<> HandOver(Task<T> load, Handler<T> callback) {
    callback(co_await load);
}

}  // namespace

void CdnLoader::Init(std::string cdnUrl, std::string_view environment) {
    // A blank address is accepted here. It is Fetch that throws then, when something is to be
    // loaded.
    if (!IsBlank(cdnUrl) && !UrlUtility::IsWebAddress(cdnUrl)) {
        throw ArgumentException(fmt::format("'{}' is no address of a content server.", cdnUrl));
    }
    _cdnUrl = std::move(cdnUrl);
    // The environment's name comes from a host's, and has to stay one folder.
    const std::string folder = ReplaceAll(UrlUtility::Encode(environment), "..", "__");
    // Each environment gets its own folder, so equal file names with different tags don't replace
    // each other.
    _cache.emplace(std::filesystem::path(Application::PersistentDataPath()) / "CdnCache" / folder);
}

Task<CdnLoader::Image> CdnLoader::LoadImageAsync(std::string path) {
    if (_images.Contains(path)) {
        HvLogger::LogHvInfo(fmt::format("Loading Asset from memory: {}", FileNameOf(path)));
    } else {
        // The callback fills _images, so the file that Fetch returns isn't needed. After a failure
        // the image is absent and the result is null.
        co_await Fetch(path, [this, path](const std::string& body) {
            _images.Set(path, SpriteOfPvr(body, fmt::format("cdn:{}", FileNameOf(path))));
        });
    }
    co_return _images.TryGet(path).value_or(nullptr);
}

Task<CdnLoader::File> CdnLoader::LoadTextAsync(std::string path, Use use) {
    // A failed load leaves the earlier text in place, so the caller gets that one, or null if
    // there never was one.
    if (File fetched = co_await Fetch(path, std::move(use))) _texts.Set(path, std::move(fetched));
    co_return _texts.TryGet(path).value_or(nullptr);
}

void CdnLoader::LoadImage(std::string path, Handler<Image> callback) {
    Forget(HandOver(LoadImageAsync(std::move(path)), std::move(callback)));
}

void CdnLoader::LoadText(std::string path, Handler<File> callback) {
    Forget(HandOver(LoadTextAsync(std::move(path)), std::move(callback)));
}

Task<CdnLoader::File> CdnLoader::Fetch(const std::string& path, Use use) {
    // A caller that joins a running load shares its result, and the Use of the first caller is the
    // one that runs.
    if (const Task<File>* const running = _assetsLoading.Find(path)) return *running;
    if (IsBlank(_cdnUrl)) throw InvalidOperationException("CDN URL was not set");
    Task<File> download = Download(path, std::move(use));
    // A download that finished at once has already removed its path. Adding it now would leave it
    // there for good, and later calls would get the old result.
    if (!download.IsCompleted()) _assetsLoading.Add(path, download);
    return download;
}

Task<CdnLoader::File> CdnLoader::Download(std::string path, Use use) {
    File file;
    try {
        if (!IsSafe(path)) throw ArgumentException("The path leads out of the content server's files.");
        file = co_await Revalidate(path, std::move(use));
    } catch (const std::exception& error) {
        HvLogger::LogHvWarning(fmt::format("CDN Loading Promise for [{}] encountered an error.\nError: {} ",
                                           path, error.what()));
    }
    // Reached after success and failure alike, so the next call can try again.
    _assetsLoading.Remove(path);
    co_return file;
}

Task<CdnLoader::File> CdnLoader::Revalidate(std::string path, Use use) {
    const std::string_view name = FileNameOf(path);
    WebRequest request = WebRequest::Get(AddressOf(_cdnUrl, path));
    request.Timeout = DownloadTimeout;
    request.MostBodyBytes = MostFileBytes;
    const std::string known = _cache->LastVersion(name);
    // With the tag, the server may answer 304 and send no body.
    if (!known.empty()) request.RequestHeaders.emplace_back("If-None-Match", known);
    HvLogger::LogHvInfo("Loading Asset from Cdn: " + request.Url);
    const auto answer = std::move(request).Send();
    co_await answer;
    if (answer->Result() != WebResult::Success) throw IOException(answer->Error());

    const std::string etag = answer->ResponseHeader("ETag").value_or("");
    if (answer->ResponseCode() != NotModified) {
        // The body is used before it is saved, so one that can't be read isn't found in the cache
        // next time.
        if (!TryUse(use, path, answer->Data())) co_return nullptr;
        _cache->Save(name, etag, answer->Data());
        // The file points into the answer and shares its ownership, so the body isn't copied.
        co_return File(answer, &answer->Data());
    }
    try {
        if (auto cached = _cache->Read(name, etag)) {
            HvLogger::LogHvInfo("Loading Asset from cache: file:///" + (_cache->Directory() / name).string());
            use(*cached);
            co_return std::make_shared<const std::string>(std::move(*cached));
        }
    } catch (const Exception&) {
        // As good as missing.
    }
    const std::string missing = fmt::format("Http304 encountered, but {} is not found in local cache!", name);
    // No tag was sent, so asking again would be the same request. This ends the recursion after
    // one repetition.
    if (known.empty()) throw IOException(missing);
    HvLogger::LogHvError(missing);
    // Forgetting the file clears its tag, so the repeated request goes out without one and asks
    // for the full body.
    _cache->Forget(name);
    co_return co_await Revalidate(path, std::move(use));
}

}  // namespace Havrel
