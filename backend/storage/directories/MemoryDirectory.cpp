/*
 * Keeps files and folders in one map by name, so the two can't share a name. Each public method
 * takes the lock and then works on the map, partly through Find and FindOrAdd, which expect it to
 * be held. The mutex isn't recursive, so these methods must not call one another on the same
 * object. A subfolder is an object with a lock of its own.
 */
#include "backend/storage/directories/MemoryDirectory.h"

#include "support/time/WallClock.h"

namespace OvrinNet {

bool MemoryDirectory::Exists(FileType type, std::string_view name) const {
    const std::lock_guard lock(_lock);
    // A bad name needs no check, since none is ever stored.
    return Find(type, name);
}

std::vector<std::string> MemoryDirectory::Scan(FileType type) const {
    const std::lock_guard lock(_lock);
    std::vector<std::string> names;
    for (const auto& [name, object] : _objects)
        if (object.Type == type) names.push_back(name);
    return names;
}

DateTime MemoryDirectory::GetTime(FileType type, FileTime time, std::string_view name) const {
    const std::lock_guard lock(_lock);
    const MemoryObject* object = Find(type, name);
    if (!object) ThrowNotFound(type);
    // Reads leave no mark, so Access gives the time of creation.
    return time == FileTime::Write ? object->Modified : object->Created;
}

std::optional<std::string> MemoryDirectory::Read(std::string_view name) const {
    CheckName(name);
    const std::lock_guard lock(_lock);
    const MemoryObject* file = Find(FileType::File, name);
    // The contents are copied under the lock, so a later Write can't change what the caller got.
    return file ? std::optional(file->Contents) : std::nullopt;
}

void MemoryDirectory::Write(std::string_view name, std::string_view contents, Keep) {
    CheckName(name);
    const std::lock_guard lock(_lock);
    MemoryObject& file = FindOrAdd(FileType::File, name);
    if (file.Type != FileType::File) throw IOException("Cannot open object as stream.");
    file.Contents = contents;
    file.Modified = WallClock::Now();
}

std::shared_ptr<IDirectory> MemoryDirectory::Open(std::string_view name, bool create) {
    CheckName(name);
    const std::lock_guard lock(_lock);
    // Only an unused name ends here; a file of that name fails at the type check below. Without
    // create, FindOrAdd therefore adds nothing.
    if (!create && !_objects.contains(name)) ThrowNotFound(FileType::Directory);
    MemoryObject& folder = FindOrAdd(FileType::Directory, name);
    if (folder.Type != FileType::Directory) throw IOException("Cannot open object as a directory.");
    // Made at the first opening and then shared, so everyone who opens the name sees the same
    // contents.
    if (!folder.Directory) folder.Directory = std::make_shared<MemoryDirectory>();
    return folder.Directory;
}

void MemoryDirectory::Rename(FileType type, std::string_view oldName, std::string_view newName) {
    CheckName(oldName, "oldName");
    CheckName(newName, "newName");
    const std::lock_guard lock(_lock);
    const auto found = _objects.find(oldName);
    if (found == _objects.end()) ThrowNotFound(type);
    if (found->second.Type != type) throw IOException("Trying to rename an object of the wrong type.");
    if (_objects.contains(newName)) throw IOException("Target object already exists.");
    // Adding to a map leaves its iterators valid, so the emptied entry can still be erased by the
    // old one. Times and contents move along.
    _objects.emplace(newName, std::move(found->second));
    _objects.erase(found);
}

// The flag is ignored: a folder goes with its contents either way, though whoever still holds it
// may go on using it.
void MemoryDirectory::Remove(FileType type, std::string_view name, bool) {
    CheckName(name);
    const std::lock_guard lock(_lock);
    if (Find(type, name)) _objects.erase(_objects.find(name));
}

const MemoryDirectory::MemoryObject* MemoryDirectory::Find(FileType type, std::string_view name) const {
    const auto found = _objects.find(name);
    return found != _objects.end() && found->second.Type == type ? &found->second : nullptr;
}

// An existing entry is returned whatever its type, so callers must compare the type.
MemoryDirectory::MemoryObject& MemoryDirectory::FindOrAdd(FileType type, std::string_view name) {
    return _objects.try_emplace(std::string(name), MemoryObject{type, WallClock::Now(), WallClock::Now()})
        .first->second;
}

}  // namespace OvrinNet
