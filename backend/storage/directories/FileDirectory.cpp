/*
 * Carries out the directory operations on a real folder. Most names go through Translate, which
 * throws for a bad one before the disk is touched, while Resolve and Exists answer with none or
 * false. Operations that change something call RefuseIfReadOnly first, and Open hands the
 * restriction down to the folders it returns. The folder is held as a path, not as an open handle,
 * so it may vanish or come back between two calls.
 */
#include "backend/storage/directories/FileDirectory.h"

#include <fmt/format.h>
#include <sys/stat.h>

#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "support/bytes/Guid.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {

namespace fs = std::filesystem;

namespace {

// Creating, renaming and removing use the error code forms of the library and report here, so that
// callers meet an IOException and not the library's own exception.
void ThrowIfFailed(const std::error_code& error, std::string_view doing, const fs::path& path) {
    if (error)
        throw IOException(fmt::format("Could not {} \"{}\": {}", doing, path.string(), error.message()));
}

void CreateFolder(const fs::path& path) {
    std::error_code error;
    // Missing parents are made too, and a folder that is already there is no error.
    fs::create_directories(path, error);
    ThrowIfFailed(error, "create", path);
}

}  // namespace

// The path is tidied as text only: /a/./b/../c becomes /a/c without a look at the disk. The folder
// need not exist.
FileDirectory::FileDirectory(const fs::path& path, bool isReadOnly)
    : _path(path.lexically_normal()), _isReadOnly(isReadOnly) {
    if (path.empty()) throw ArgumentNullException("path");
    if (!path.is_absolute()) throw ArgumentException("Path must be rooted.", "path");
}

// Gives a path whether or not anything is there.
std::optional<std::string> FileDirectory::Resolve(std::string_view name) const {
    if (name.empty()) return _path;
    if (!IsValidName(name)) return std::nullopt;
    return _path / name;
}

bool FileDirectory::Exists(FileType type, std::string_view name) const {
    if (!IsValidName(name)) return false;
    std::error_code ignored;
    // Links are followed, so a link to a folder counts as a folder. After an error the status is
    // neither type, and the answer is false.
    const fs::file_status status = fs::status(_path / name, ignored);
    return type == FileType::Directory ? fs::is_directory(status) : fs::is_regular_file(status);
}

std::vector<std::string> FileDirectory::Scan(FileType type) const {
    std::vector<std::string> names;
    if (type == FileType::File) {
        for (const std::string& path : ListFiles(_path))
            names.push_back(fs::path(path).filename());
        return names;
    }
    std::error_code error;
    // A folder that can't be opened gives no names, and an error on the way ends the list with
    // those found so far.
    for (fs::directory_iterator entry(_path, error), end; !error && entry != end; entry.increment(error))
        if (Exists(type, entry->path().filename().native())) names.push_back(entry->path().filename());
    return names;
}

DateTime FileDirectory::GetTime(FileType type, FileTime time, std::string_view name) const {
    struct stat status {};
    // stat succeeds for files and folders alike, so Exists must confirm the type as well.
    if (stat(Translate(name).c_str(), &status) != 0 || !Exists(type, name)) {
        if (type == FileType::Directory)
            throw DirectoryNotFoundException("Could not get the directory time.");
        throw FileNotFoundException("Could not get the file time.");
    }
    const timespec& moment = time == FileTime::Access ? status.st_atim : status.st_mtim;
    return DateTime(std::chrono::seconds(moment.tv_sec)) +
           std::chrono::floor<TimeSpan>(std::chrono::nanoseconds(moment.tv_nsec));
}

std::optional<std::string> FileDirectory::Read(std::string_view name) const {
    return ReadFile(Translate(name));
}

void FileDirectory::Write(std::string_view name, std::string_view contents, Keep keep) {
    RefuseIfReadOnly("Cannot use this file mode in read-only directory.");
    // Comes before the folder is made, so that a bad name leaves nothing behind.
    const fs::path path = Translate(name);
    CreateFolder(_path);  // the system may have cleared it away
    WriteFile(path, contents, keep == Keep::Safe ? Flush::Now : Flush::Later, Readers::Owner);
}

std::shared_ptr<IDirectory> FileDirectory::Open(std::string_view name, bool create) {
    if (create) RefuseIfReadOnly("Cannot create a directory in read-only directory.");
    const fs::path path = Translate(name);
    if (create) CreateFolder(path);
    if (!Exists(FileType::Directory, name)) ThrowNotFound(FileType::Directory);
    return std::make_shared<FileDirectory>(path, _isReadOnly);
}

void FileDirectory::Rename(FileType type, std::string_view oldName, std::string_view newName) {
    RefuseIfReadOnly("Cannot rename in read-only directory.");
    const fs::path from = Translate(oldName, "oldName");
    const fs::path to = Translate(newName, "newName");
    if (!Exists(type, oldName)) ThrowNotFound(type);
    std::error_code error;
    // The system's rename may replace an existing file without a word, so a taken name is refused
    // first, whatever type holds it.
    if (fs::exists(to, error)) throw IOException("Target object already exists.");
    fs::rename(from, to, error);
    ThrowIfFailed(error, "rename", from);
}

void FileDirectory::Remove(FileType type, std::string_view name, bool recurse) {
    RefuseIfReadOnly("Cannot remove in read-only directory.");
    const fs::path path = Translate(name);
    // An entry of the other type counts as missing too: asking to remove a file by a folder's name
    // does nothing.
    if (!Exists(type, name)) return;
    std::error_code error;
    if (recurse) {
        fs::remove_all(path, error);
    } else {
        // This takes a file or an empty folder. A folder that still holds something is an
        // IOException.
        fs::remove(path, error);
    }
    ThrowIfFailed(error, "remove", path);
}

fs::path FileDirectory::Translate(std::string_view name, const char* parameter) const {
    CheckName(name, parameter);
    return _path / name;
}

void FileDirectory::RefuseIfReadOnly(const char* message) const {
    if (_isReadOnly) throw InvalidOperationException(message);
}

// The new Guid keeps two objects from sharing a folder. The base class only stores the path, so
// the folder is made here.
TemporaryDirectory::TemporaryDirectory()
    : FileDirectory(fs::temp_directory_path() / ('{' + ToUpper(Guid::New().ToString()) + '}')) {
    CreateFolder(*Resolve());
}

TemporaryDirectory::~TemporaryDirectory() {
    std::error_code ignored;
    // A destructor must not throw, so what can't be deleted is left behind in silence.
    fs::remove_all(*Resolve(), ignored);
}

}  // namespace OvrinNet
