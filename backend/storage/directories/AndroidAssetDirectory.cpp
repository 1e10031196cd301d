/*
 * Serves files from the application's package by turning each name into a path below this folder.
 * Open only lengthens that path and looks nothing up, so a wrong folder is first noticed when its
 * files are asked for. Calls that would change the package throw.
 */
#include "backend/storage/directories/AndroidAssetDirectory.h"

namespace OvrinNet {

bool AndroidAssetDirectory::Exists(FileType type, std::string_view name) const {
    // The name is checked first because Translate would throw for a bad one. Any valid name passes
    // as a folder.
    return IsValidName(name) && (type == FileType::Directory || _package->Contains(Translate(name)));
}

std::vector<std::string> AndroidAssetDirectory::Scan(FileType type) const {
    if (type == FileType::Directory) return {};
    auto names = _package->List(_directory);
    if (!names) ThrowNotFound(FileType::Directory);
    return std::move(*names);
}

DateTime AndroidAssetDirectory::GetTime(FileType type, FileTime, std::string_view name) const {
    CheckName(name);
    if (!Exists(type, name)) ThrowNotFound(type);
    return std::chrono::sys_days(std::chrono::year(2020) / 1 / 1);  // the package keeps no times
}

std::optional<std::string> AndroidAssetDirectory::Read(std::string_view name) const {
    return _package->Read(Translate(name));
}

std::shared_ptr<IDirectory> AndroidAssetDirectory::Open(std::string_view name, bool create) {
    if (create) throw NotSupportedException();
    return std::make_shared<AndroidAssetDirectory>(_package, Translate(name));
}

void AndroidAssetDirectory::Write(std::string_view, std::string_view, Keep) { throw NotSupportedException(); }
void AndroidAssetDirectory::Rename(FileType, std::string_view, std::string_view) {
    throw NotSupportedException();
}
void AndroidAssetDirectory::Remove(FileType, std::string_view, bool) { throw NotSupportedException(); }

std::string AndroidAssetDirectory::Translate(std::string_view name) const {
    CheckName(name);
    // The root has an empty path and adds no slash: "a" stays "a", and "b" in the folder "a"
    // becomes "a/b".
    return (_directory.empty() ? "" : _directory + '/').append(name);
}

}  // namespace OvrinNet
