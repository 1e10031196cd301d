#pragma once

#include "backend/storage/cache/ICacheStrategy.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class ApplicationDirectoryManager;
class Configuration;
class IDirectory;

/// One file for each entry: its stamp and its object, two JSON values in a row. They are encrypted with the
/// setting "CacheKey", unless "Cache" says {"HumanReadable": true}.
class FileCacheStrategy final : public Trackable, public ICacheStrategy {
public:
    FileCacheStrategy(Ref<Configuration> configuration, Ref<ApplicationDirectoryManager> directories);

    std::optional<CacheEntry> Load(CacheLocation location, const CacheKey& key,
                                   const StampCheck& isTrusted) override;
    void Save(CacheLocation location, const CacheKey& key, const CacheEntry& entry) override;
    void Remove(CacheLocation location, const CacheKey& key) override;
    void Clear(CacheLocation location) override;
    std::optional<DateTime> TryGetWriteTime(CacheLocation location, const CacheKey& key) override;

private:
    IDirectory& DirectoryOf(CacheLocation location) const;
    std::string Encrypted(std::string text) const;
    std::string Decrypted(std::string contents) const;

    const Ref<ApplicationDirectoryManager> _directories;
    /// Empty for plain files.
    const std::vector<std::byte> _secretKey;
};

}  // namespace OvrinNet
