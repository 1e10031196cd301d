#pragma once

#include "backend/storage/directories/IDirectory.h"
#include "core/life/Ref.h"

namespace OvrinNet {

/// The files packed into the application on a phone, by their paths within it.
class IAssetPackage {
public:
    virtual ~IAssetPackage() = default;

    virtual bool Contains(const std::string& path) const = 0;
    virtual std::optional<std::string> Read(const std::string& path) const = 0;
    /// The names of the files in a folder; none when it can't be opened.
    virtual std::optional<std::vector<std::string>> List(const std::string& folder) const = 0;
};

/// A folder of that package. It is only read, and the package can't tell which folders there are.
class AndroidAssetDirectory final : public IDirectory {
public:
    explicit AndroidAssetDirectory(Ref<IAssetPackage> package, std::string directory = {})
        : _package(std::move(package)), _directory(std::move(directory)) {}

    bool Exists(FileType type, std::string_view name) const override;
    std::vector<std::string> Scan(FileType type) const override;
    DateTime GetTime(FileType type, FileTime time, std::string_view name) const override;
    std::optional<std::string> Read(std::string_view name) const override;
    void Write(std::string_view name, std::string_view contents, Keep keep = Keep::Safe) override;
    std::shared_ptr<IDirectory> Open(std::string_view name, bool create) override;
    void Rename(FileType type, std::string_view oldName, std::string_view newName) override;
    void Remove(FileType type, std::string_view name, bool recurse = false) override;

private:
    std::string Translate(std::string_view name) const;

    const Ref<IAssetPackage> _package;
    const std::string _directory;
};

}  // namespace OvrinNet
