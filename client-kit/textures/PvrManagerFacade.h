#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client-kit/textures/PvrManagerModel.h"
#include "core/routines/Routine.h"

namespace Brannoc {

class PvrTextureDownloadDecorator;

struct PvrManagerSettings {
    /// Needed: a certificate that is trusted beside the system's, or an empty text for none.
    std::optional<std::string> CertificateHandler;
    /// Needed: runs a routine with the frames.
    std::function<void(Routine)> CoroutineManager;
    std::string LocalFileExtension = ".pvr";
    /// Textures are known by their local paths, not by their addresses.
    bool NonLazyLocalFilesManagement = false;
};

/// One request for a texture.
struct PvrLoadInfos {
    using Completed = Handler<bool, std::string, std::shared_ptr<PvrAsset>>;
    using Progress = Handler<std::string, float>;

    std::string Url;
    /// Its extension is replaced to name the local file.
    std::string LocalPath;
    /// Whether the asset is handed to `OnDownloadCompleted`.
    bool RetrievePvrAsset = true;
    PvrMemoryPolicy Memory{};
    bool DownloadFileToLocalOnly = false;
    bool DoNotSaveFileToLocal = false;
    /// With whether it has worked, and the path that the texture is known by.
    Completed OnDownloadCompleted{};
    Progress OnDownloadProgress{};
};

/// Downloads textures, keeps them on the device, and in memory while they have owners. All but `Initialize`
/// fails before that has been called.
class PvrManagerFacade final : public Trackable {
public:
    /// That of the frame loop.
    static PvrManagerFacade& GetInstance();

    void Initialize(PvrManagerSettings pvrManagerSettings);
    const PvrManagerModel& Model() const noexcept { return _pvrManagerModel; }

    void LoadPvr(PvrLoadInfos pvrInfos);
    /// The local path is the address's file name unless given.
    void LoadPvr(std::string url, PvrLoadInfos::Completed onDownloadCompleted,
                 PvrLoadInfos::Progress onDownloadProgress = {}, std::string localPath = {});

    bool SaveTextureToLocal(std::string_view path) const;
    void FlushUnusedPvrAssetsFromMemory();
    /// Deletes the local files in all of the persistent data folder.
    void CleanLocalFolderFromPvrFiles() const;

private:
    const PvrManagerSettings& Settings() const;
    std::string LocalFileOf(std::string_view localPath) const;
    Routine Load(PvrLoadInfos request);
    bool Keep(const PvrLoadInfos& request, const std::string& path, PvrTextureDownloadDecorator& decorator);

    PvrManagerModel _pvrManagerModel;
    std::optional<PvrManagerSettings> _pvrManagerSettings;
};

}  // namespace Brannoc
