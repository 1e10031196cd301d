#pragma once

#include <filesystem>

#include "backend/storage/directories/IDirectory.h"

namespace OvrinNet {

/// A folder of the device's file system.
class FileDirectory : public IDirectory {
public:
    explicit FileDirectory(const std::filesystem::path& path, bool isReadOnly = false);

    std::optional<std::string> Resolve(std::string_view name = {}) const override;
    bool Exists(FileType type, std::string_view name) const override;
    std::vector<std::string> Scan(FileType type) const override;
    /// Files are replaced, never changed: they were made when they were last written.
    DateTime GetTime(FileType type, FileTime time, std::string_view name) const override;
    std::optional<std::string> Read(std::string_view name) const override;
    void Write(std::string_view name, std::string_view contents, Keep keep = Keep::Safe) override;
    std::shared_ptr<IDirectory> Open(std::string_view name, bool create) override;
    void Rename(FileType type, std::string_view oldName, std::string_view newName) override;
    void Remove(FileType type, std::string_view name, bool recurse = false) override;

private:
    std::filesystem::path Translate(std::string_view name, const char* parameter = "name") const;
    void RefuseIfReadOnly(const char* message) const;

    const std::filesystem::path _path;
    const bool _isReadOnly;
};

/// A new folder among the system's temporary files, which goes with all that is in it.
class TemporaryDirectory final : public FileDirectory {
public:
    TemporaryDirectory();
    TemporaryDirectory(const TemporaryDirectory&) = delete;
    ~TemporaryDirectory() override;
};

}  // namespace OvrinNet
