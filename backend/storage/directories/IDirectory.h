#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/errors/Errors.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

enum class FileType { File, Directory };
enum class FileTime { Creation, Access, Write };

/// How much the loss of a file would hurt.
enum class Keep {
    /// The write waits for the disk.
    Safe,
    /// For what can be fetched again.
    Cached
};

class FileNotFoundException : public IOException {
public:
    using IOException::IOException;
};

class DirectoryNotFoundException : public IOException {
public:
    using IOException::IOException;
};

/// A folder whose entries are reached by single names, so that no name from outside leads elsewhere. A name
/// that is empty, "." or "..", or holds a slash, is an `ArgumentException`. Files are read and written whole.
class IDirectory {
public:
    virtual ~IDirectory() = default;

    /// The path of the entry, or of the folder itself for no name. None when there is no such thing as a
    /// path.
    virtual std::optional<std::string> Resolve(std::string_view /*name*/ = {}) const { return std::nullopt; }

    /// False for a name that can't be one.
    virtual bool Exists(FileType type, std::string_view name) const = 0;
    virtual std::vector<std::string> Scan(FileType type) const = 0;
    virtual DateTime GetTime(FileType type, FileTime time, std::string_view name) const = 0;

    /// None when there is no such file.
    virtual std::optional<std::string> Read(std::string_view name) const = 0;
    /// Replaces the file, or leaves it as it was. Only its owner may read it.
    virtual void Write(std::string_view name, std::string_view contents, Keep keep = Keep::Safe) = 0;
    /// Fails when there is such a file already.
    void CreateNew(std::string_view name, std::string_view contents);
    /// The file need not be there yet.
    void Append(std::string_view name, std::string_view contents);

    virtual std::shared_ptr<IDirectory> Open(std::string_view name, bool create) = 0;

    /// Fails when the new name is taken.
    virtual void Rename(FileType type, std::string_view oldName, std::string_view newName) = 0;
    /// What isn't there is no error.
    virtual void Remove(FileType type, std::string_view name, bool recurse = false) = 0;

protected:
    static bool IsValidName(std::string_view name) noexcept;
    static void CheckName(std::string_view name, const char* parameter = "name");
    [[noreturn]] static void ThrowNotFound(FileType type);
};

}  // namespace OvrinNet
