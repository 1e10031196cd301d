/*
 * Declares a directory in memory, whose subfolders are further objects of the same class.
 */
#pragma once

#include <map>
#include <mutex>

#include "backend/storage/directories/IDirectory.h"

namespace OvrinNet {

/// A folder that lasts as long as the object. Any thread may use it.
class MemoryDirectory final : public IDirectory {
public:
    bool Exists(FileType type, std::string_view name) const override;
    std::vector<std::string> Scan(FileType type) const override;
    DateTime GetTime(FileType type, FileTime time, std::string_view name) const override;
    std::optional<std::string> Read(std::string_view name) const override;
    void Write(std::string_view name, std::string_view contents, Keep keep = Keep::Safe) override;
    std::shared_ptr<IDirectory> Open(std::string_view name, bool create) override;
    void Rename(FileType type, std::string_view oldName, std::string_view newName) override;
    void Remove(FileType type, std::string_view name, bool recurse = false) override;

private:
    // A file uses Contents. A folder uses Directory, which is null until it is first opened.
    struct MemoryObject {
        FileType Type;
        DateTime Created;
        DateTime Modified;
        std::string Contents;
        std::shared_ptr<MemoryDirectory> Directory;
    };

    // Null also for an entry of the other type. The pointer is good only while the lock is held.
    const MemoryObject* Find(FileType type, std::string_view name) const;
    MemoryObject& FindOrAdd(FileType type, std::string_view name);

    // Mutable, so that the const methods can lock it.
    mutable std::mutex _lock;
    // The comparison allows lookups by string_view without making a string. Being sorted, the map
    // lets Scan list names in order.
    std::map<std::string, MemoryObject, std::less<>> _objects;
};

}  // namespace OvrinNet
