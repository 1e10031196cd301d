#pragma once

#include "sdk/common/storage/StorageDictionary.h"
#include "sdk/identity/CoppaState.h"

namespace Talvera {

/// Keeps the age state from run to run.
class CoppaPersist {
public:
    explicit CoppaPersist(const StorageDictionaryFactory& factory);

    /// Takes over, and deletes, the file in which earlier versions kept the state. If that fails it stays for
    /// the next start.
    void Migrate(const std::string& persistentDataPath);

    void StoreCoppaState(const CoppaState& state);
    /// None, too, for one that can't be read.
    std::optional<CoppaState> RetrieveCoppaState();
    void ClearCoppaState();

private:
    StorageDictionary _storage;
};

}  // namespace Talvera
