#pragma once

#include "engine/files/WriteFile.h"
#include "serialization/loose/LooseValue.h"

namespace Talvera {

/// Texts by key that last from run to run, one file each. The folder is read once; every change is written at
/// once. What the disk refuses is logged, and holds for this run only.
class StorageDictionary {
public:
    using Entries = OrderedDictionary<std::string, std::string>;

    /// Its folder lies in the root, and is named after the namespace.
    StorageDictionary(const std::string& rootPath, std::string nspace, Flush flush = Flush::Later);

    const Entries& All();
    const std::string* Find(std::string_view key) { return All().Find(key); }
    void Set(std::string_view key, std::string value);
    bool Remove(std::string_view key);
    void Clear();

    /// The same with values in JSON. One that isn't there is null; one that is no JSON throws.
    LooseValue GetObject(std::string_view key);
    void AddObject(std::string_view key, const LooseValue& value);

private:
    void LoadFromStorage();
    void Load(const std::string& path);
    void ConvertB64() const;

    const std::string _nspace;
    const std::string _folder;
    const Flush _flush;
    std::optional<Entries> _entries;
};

/// Makes the dictionaries that share a root. Two for one namespace don't see each other's changes.
class StorageDictionaryFactory {
public:
    explicit StorageDictionaryFactory(std::string rootPath) : _rootPath(std::move(rootPath)) {}

    StorageDictionary Create(std::string nspace, Flush flush = Flush::Later) const {
        return StorageDictionary(_rootPath, std::move(nspace), flush);
    }

private:
    std::string _rootPath;
};

}  // namespace Talvera
