#pragma once

#include <typeindex>
#include <unordered_map>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "data/database/IDatabaseService.h"
#include "game/services/app-core/databases/DiskDatabaseCache.h"

namespace Havrel {

class ServerDispatcher;

/// The design records in memory. They only change during an update, on the main thread; between updates any
/// thread may ask, without a lock or an allocation.
class DatabaseService final : public IDatabaseService {
public:
    explicit DatabaseService(Ref<ServerDispatcher> dispatcher);

    /// Fetches the databases that have changed or are damaged, and reads the others from the device. Records
    /// that are in memory already stay the same objects.
    Task<> UpdateOrCacheData();

    /// Takes a database's records, of which those count whose uid is new.
    void Add(const DatabaseType& type, const Records& records);
    /// The uids of all records that `GetAll` gives for the class, in the same order.
    std::vector<std::string> GetTypeManifest(const std::type_info& type) const;

    /// Forgets these records, those of one class, or all. Those who hold one keep it.
    void FlushData(const Records& records);
    void ForceFlushCache(const std::type_info& type);
    void ForceFlushAllCaches();

private:
    std::shared_ptr<const BaseData> Find(std::string_view uid) const override;
    std::shared_ptr<const Records> FindAll(const std::type_info& type,
                                           bool (*isOfType)(const BaseData&)) const override;

    /// Makes the lists of the base classes that can be asked for.
    void JoinClasses();

    const Ref<ServerDispatcher> _dispatcher;
    OrderedDictionary<std::string, std::shared_ptr<const BaseData>> _byUid;
    std::unordered_map<std::type_index, std::shared_ptr<const Records>> _byClass;
};

}  // namespace Havrel
