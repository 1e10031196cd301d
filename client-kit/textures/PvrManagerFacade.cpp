/*
 * Runs texture requests from memory, a local file or the web, in that order, and reports the
 * outcome through the request's handlers. `LoadPvr` hands the routine `Load` to the configured
 * coroutine manager; `Load` obtains the data through a decorator, and `Keep` makes the texture,
 * saves it and enters it into the model. The model's key is the local path or the address,
 * depending on the settings, while the file's name always comes from the local path.
 */
#include "client-kit/textures/PvrManagerFacade.h"

#include <filesystem>

#include "client-kit/textures/LocalTextureFile.h"
#include "client-kit/textures/PvrTextureDownloadDecorator.h"
#include "engine/application/Application.h"
#include "engine/loop/LoopLocal.h"
#include "support/text/StringUtilities.h"
#include "support/text/Text.h"

namespace Brannoc {

namespace {

// Without a slash `rfind` gives `npos`, and adding 1 wraps that to 0, so the whole text is the
// name.
std::string FileNameOf(const std::string& url) { return url.substr(url.rfind('/') + 1); }

}  // namespace

PvrManagerFacade& PvrManagerFacade::GetInstance() { return LoopLocal<PvrManagerFacade>(); }

void PvrManagerFacade::Initialize(PvrManagerSettings settings) {
    if (!settings.CertificateHandler)
        throw Exception("You need a CertificateHandler to use the PvrManagerFacade");
    if (!settings.CoroutineManager)
        throw Exception("You need a CoroutineManager to use the PvrManagerFacade");
    if (settings.LocalFileExtension.empty()) settings.LocalFileExtension = ".pvr";
    // `LocalFileOf` cuts off the first character and the cleaning compares whole endings, so both
    // rely on this dot: "pvr" is stored as ".pvr".
    if (!settings.LocalFileExtension.starts_with('.')) settings.LocalFileExtension.insert(0, ".");
    _pvrManagerSettings = std::move(settings);
}

void PvrManagerFacade::LoadPvr(PvrLoadInfos pvrInfos) {
    // `Settings` is called here, outside the routine, so a missing `Initialize` throws to the
    // caller of `LoadPvr`.
    Settings().CoroutineManager(Load(std::move(pvrInfos)));
}

void PvrManagerFacade::LoadPvr(std::string url, PvrLoadInfos::Completed onDownloadCompleted,
                               PvrLoadInfos::Progress onDownloadProgress, std::string localPath) {
    if (localPath.empty()) localPath = FileNameOf(url);
    LoadPvr({.Url = std::move(url),
             .LocalPath = std::move(localPath),
             .OnDownloadCompleted = std::move(onDownloadCompleted),
             .OnDownloadProgress = std::move(onDownloadProgress)});
}

bool PvrManagerFacade::SaveTextureToLocal(std::string_view path) const {
    Settings();
    if (!_pvrManagerModel.PvrLoaded(path)) return false;
    const auto asset = _pvrManagerModel.GetPvrAsset(path);
    const std::string file = LocalFileOf(asset->_localPath);
    // A file that already loads as a texture is left as it is; a missing or damaged one is written
    // anew.
    return LocalTextureFile::TryLoad(file) || LocalTextureFile::TrySave(file, *asset->_texture);
}

void PvrManagerFacade::FlushUnusedPvrAssetsFromMemory() {
    Settings();
    _pvrManagerModel.Flush();
}

void PvrManagerFacade::CleanLocalFolderFromPvrFiles() const {
    namespace fs = std::filesystem;
    const std::string& extension = Settings().LocalFileExtension;
    // With error codes instead of exceptions, a file that can't be deleted is skipped, while a
    // failed listing ends the loop.
    std::error_code listing;
    for (fs::recursive_directory_iterator file(Application::PersistentDataPath(), listing), end;
         !listing && file != end; file.increment(listing)) {
        std::error_code ignored;
        if (file->is_regular_file(ignored) && file->path().native().ends_with(extension))
            fs::remove(*file, ignored);
    }
}

const PvrManagerSettings& PvrManagerFacade::Settings() const {
    if (!_pvrManagerSettings) throw InvalidOperationException("PvrManagerFacade is not initialized");
    return *_pvrManagerSettings;
}

std::string PvrManagerFacade::LocalFileOf(std::string_view localPath) const {
    // With ".pvr" as the extension, "icons/a.png" becomes "icons/a.pvr".
    return StringUtilities::ChangeExtension(localPath, Settings().LocalFileExtension.substr(1));
}

Routine PvrManagerFacade::Load(PvrLoadInfos request) {
    // The request is held by value, so it outlives this wait and the later ones.
    co_yield NextFrame;
    const std::string path = Settings().NonLazyLocalFilesManagement ? request.LocalPath : request.Url;
    const auto finish = [&](bool hasWorked) {
        // The asset is also null after a success with `DownloadFileToLocalOnly`, unless the path
        // was in memory before, as `Keep` then adds nothing to the model.
        const bool handsOver = hasWorked && request.RetrievePvrAsset;
        request.OnDownloadCompleted(hasWorked, path,
                                    handsOver ? _pvrManagerModel.GetPvrAsset(path) : nullptr);
    };

    if (const auto known = _pvrManagerModel.GetPvrAsset(path)) {
        // The newest request's policy replaces the earlier one, so a preload request pins the
        // texture again until an owner next comes or goes.
        known->_policy = request.Memory;
        request.OnDownloadProgress(path, 1);
        co_return finish(true);
    }
    // An address without an extension fails here, before the local file is tried, but after the
    // lookup in memory.
    if (StringUtilities::GetExtension(request.Url).empty()) co_return finish(false);

    PvrTextureDownloadDecorator decorator;
    // A local file skips the download and its progress reports.
    if (!decorator.TryLoadLocalFile(LocalFileOf(request.LocalPath))) {
        WebRequest get = WebRequest::Get(ReplaceAll(request.Url, " ", ""));
        get.TrustedCertificate = *Settings().CertificateHandler;
        const auto download = decorator.Send(std::move(get));
        while (!download->IsDone()) {
            request.OnDownloadProgress(path, download->Progress());
            co_yield NextFrame;
        }
        // The loop ends before it can report the final state, so that is reported here.
        request.OnDownloadProgress(path, download->Progress());
        co_yield WaitForEndOfFrame;
        if (download->Result() != WebResult::Success) co_return finish(false);
    }
    finish(Keep(request, path, decorator));
}

bool PvrManagerFacade::Keep(const PvrLoadInfos& request, const std::string& path,
                            PvrTextureDownloadDecorator& decorator) {
    std::shared_ptr<Texture> texture;
    try {
        // The texture has to exist before `TrySaveLocalFile`, which writes that one. An address
        // ending in "/icon.pvr" names it "icon".
        texture = decorator.GetTexture(false, false,
                                       std::string(StringUtilities::StripExtension(FileNameOf(request.Url))));
    } catch (const Exception&) {
        // A damaged container is as good as none.
    }
    if (!texture) return false;

    const bool isSaved =
        request.DoNotSaveFileToLocal || decorator.TrySaveLocalFile(LocalFileOf(request.LocalPath));
    // A failed save fails the request only here; otherwise the texture still goes into memory and
    // the request succeeds.
    if (request.DownloadFileToLocalOnly) return isSaved;
    _pvrManagerModel.AddPvrTexture(path, std::move(texture), request.LocalPath, request.Memory);
    return true;
}

}  // namespace Brannoc
