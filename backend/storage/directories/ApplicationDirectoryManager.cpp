/*
 * Opens one set of folders for the device and another, inside the first, for the account. The
 * device's set is therefore opened first and stays, while the account's is replaced whenever its
 * identifier changes. Get only picks from the two sets and opens nothing.
 */
#include "backend/storage/directories/ApplicationDirectoryManager.h"

#include "backend/core/session/MainAccountInformation.h"
#include "backend/storage/directories/NullDirectory.h"

namespace OvrinNet {

namespace {

std::shared_ptr<IDirectory> OpenOrNone(IDirectory& parent, std::string_view name) {
    try {
        return parent.Open(name, true);
    } catch (const Exception&) {
        return NullDirectory::Instance();
    }
}

}  // namespace

ApplicationDirectoryManager::ApplicationDirectoryManager(Ref<DirectoryManager> system,
                                                         Ref<MainAccountInformation> account)
    : _account(std::move(account)),
      _device(OpenFolders(*system->Persistent, *system->Temporary, "OVNT")),
      _user{NullDirectory::Instance(), NullDirectory::Instance(), NullDirectory::Instance()} {
    FollowAccount();
    _account->PropertyChanged += {this, [this](const auto&, std::string_view) { FollowAccount(); }};
}

// The reference is to the member itself, so after a change of account it shows the new folder.
// Copy the pointer to hold on to the old one.
const std::shared_ptr<IDirectory>& ApplicationDirectoryManager::Get(PathType type,
                                                                    PathContext context) const {
    const Folders& folders =
        type == PathType::UserTemporary || type == PathType::UserPersistent ? _user : _device;
    if (type == PathType::UserTemporary || type == PathType::DeviceTemporary) return folders.Temporary;
    return context == PathContext::Cache ? folders.Cache : folders.Persistent;
}

ApplicationDirectoryManager::Folders ApplicationDirectoryManager::OpenFolders(IDirectory& persistent,
                                                                              IDirectory& temporary,
                                                                              std::string_view name) {
    // For "OVNT" this gives OVNT and OVNT/Cache in the persistent folder and OVNT in the temporary
    // one. If the first can't be made, the cache inside it can't either.
    const auto own = OpenOrNone(persistent, name);
    return {own, OpenOrNone(*own, "Cache"), OpenOrNone(temporary, name)};
}

void ApplicationDirectoryManager::FollowAccount() {
    // Other changes to the account end here, so its folders aren't opened again for nothing.
    if (_account->Identifier() == _userName) return;
    _userName = _account->Identifier();
    _user = OpenFolders(*_device.Persistent, *_device.Temporary, _userName.value_or(""));
    // Raised last, so that listeners who call Get already receive the new folders.
    RaisePropertyChanged();
}

}  // namespace OvrinNet
