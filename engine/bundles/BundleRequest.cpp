/*
 * Brings in a bundle and reports it through the request's completion. A file is read in a job
 * posted to the main thread; a download first tries the cache and otherwise starts a transfer,
 * whose end leads to TakeAnswer. The result is stored in the request before Complete, so that
 * listeners find it there.
 */
#include "engine/bundles/BundleRequest.h"

#include <fmt/core.h>
#include <utility>

#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/BundleCache.h"
#include "engine/loop/MainThread.h"
#include "engine/web/WebRequest.h"

namespace Ostrel {

std::shared_ptr<BundleRequest> BundleRequest::FromFile(std::string name, std::string path) {
    const auto request = std::make_shared<BundleRequest>();
    MainThread().Post([request, name = std::move(name), path = std::move(path)] {
        request->_bundle = AssetBundle::LoadFromFile(name, path);
        request->Complete();
    });
    return request;
}

std::shared_ptr<BundleRequest> BundleRequest::Download(std::string name, std::string url, std::string hash) {
    const auto request = std::make_shared<BundleRequest>();
    if (request->TakeFromCache(name, hash)) {
        // Completing at once would come before the caller could listen to the request it gets
        // back.
        MainThread().Post([request] { request->Complete(); });
        return request;
    }
    request->_transfer = WebRequest::Get(std::move(url)).Send();
    // Captures a plain pointer: the request owns the transfer, and a shared pointer in the
    // transfer's handler would let the two keep each other alive.
    request->_transfer->Completed += {request.get(), [self = request.get(), name = std::move(name),
                                                      hash = std::move(hash)](AsyncOperation&) {
                                          self->TakeAnswer(name, hash);
                                          self->Complete();
                                      }};
    return request;
}

float BundleRequest::DownloadProgress() const { return _transfer ? _transfer->Progress() : Progress(); }

bool BundleRequest::TakeFromCache(const std::string& name, const std::string& hash) {
    try {
        if (const auto text = BundleCache::Read(name, hash))
            _bundle = AssetBundle::Create(name, ReadBundleText(*text));
    } catch (const Exception&) {
        // What is damaged is downloaded again.
    }
    return _bundle != nullptr;
}

void BundleRequest::TakeAnswer(const std::string& name, const std::string& hash) {
    _error = _transfer->Error();
    if (!_error.empty()) return;
    try {
        _bundle = AssetBundle::Create(name, ReadBundleText(_transfer->Data()));
    } catch (const FormatException& failure) {
        _error = fmt::format("The download of '{}' is no bundle: {}", name, failure.what());
        return;
    }
    // Comes last, so that an answer that failed to parse isn't kept in the cache.
    BundleCache::Store(name, hash, _transfer->Data());
}

}  // namespace Ostrel
