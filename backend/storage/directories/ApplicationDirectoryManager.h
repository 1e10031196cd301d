#pragma once

#include "backend/storage/directories/DirectoryManager.h"
#include "support/observing/NotifyPropertyChanged.h"

namespace OvrinNet {

class MainAccountInformation;

enum class PathType { UserTemporary, UserPersistent, DeviceTemporary, DevicePersistent };
enum class PathContext { Cache, CriticalRetry, Store };

/// The backend's own folders, for the device and for the account that is logged in. One that can't be made,
/// and those of the account while there is none, are the `NullDirectory`. A change of account is announced.
class ApplicationDirectoryManager final : public NotifyPropertyChanged {
public:
    ApplicationDirectoryManager(Ref<DirectoryManager> system, Ref<MainAccountInformation> account);

    const std::shared_ptr<IDirectory>& Get(PathType type, PathContext context) const;

private:
    struct Folders {
        std::shared_ptr<IDirectory> Persistent;
        std::shared_ptr<IDirectory> Cache;
        std::shared_ptr<IDirectory> Temporary;
    };

    static Folders OpenFolders(IDirectory& persistent, IDirectory& temporary, std::string_view name);
    void FollowAccount();

    const Ref<MainAccountInformation> _account;
    std::optional<std::string> _userName;
    Folders _device;
    Folders _user;
};

}  // namespace OvrinNet
