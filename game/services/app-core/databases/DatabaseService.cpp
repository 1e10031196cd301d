/*
 * Brings the design records up to date with the server's manifest and keeps them by uid and by
 * class. An update first reads from the device what hasn't changed, then asks the server for
 * whatever is still missing, and uses an outdated copy where the answer has none. Loads stand in
 * the order of DatabaseType::All(), so an index links a load to its type. Record lists aren't
 * changed in place: a new list replaces the old one, which stays intact for those who hold it.
 */
#include "game/services/app-core/databases/DatabaseService.h"

#include <fmt/format.h>

#include "data/BattleItemResource.h"
#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/CurrencyRessource.h"
#include "data/DatabaseInfo.h"
#include "data/ElementResource.h"
#include "data/EnergyResource.h"
#include "data/GearItemResource.h"
#include "data/GetDatabaseManifestRequest.h"
#include "data/GetDatabaseManifestResponse.h"
#include "data/GetMultipleDatabaseRequest.h"
#include "data/GetMultipleDatabaseResponse.h"
#include "data/MilestoneResource.h"
#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/RaidBossData.h"
#include "data/StrongholdShardResource.h"
#include "data/StrongholdXpResource.h"
#include "data/TechItemResource.h"
#include "data/XpResource.h"
#include "data/logging/HvLogger.h"
#include "engine/application/PathFinder.h"
#include "game/services/app-core/server/Payloads.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

using Manifest = DiskDatabaseCache::Manifest;

/// What has become of one database.
struct Loaded {
    // Empty when nothing usable was read, which differs from a database that was read and holds no
    // records.
    std::optional<DatabaseType::Records> Records;
    // Whether the local manifest may take over the server's hash for this database.
    bool IsOnDisk = false;
};
using Loads = std::vector<Task<Loaded>>;

/// A payload that is missing or damaged gives nothing, and is fetched again.
Loaded ReadCached(const DiskDatabaseCache& cache, const DatabaseType& type) {
    try {
        const auto payload = cache.ReadSerializedData(type);
        if (payload) return {type.Read(DecompressString(*payload)), true};
    } catch (const Exception& error) {
        HvLogger::LogWarning(
            fmt::format("The cached database '{}' is damaged: {}", type.Key(), error.what()));
    }
    return {};
}

/// For what the server hasn't sent. It doesn't count as the new version, which is asked for again.
Loaded ReadOutdated(const DiskDatabaseCache& cache, const DatabaseType& type) {
    // Copies only the records, so IsOnDisk stays false and the local hash stays as it was.
    Loaded loaded{ReadCached(cache, type).Records};
    if (!loaded.Records) {
        HvLogger::LogWarning(
            fmt::format("Database '{}' was requested but was not found in remote manifest and doesn't "
                        "exist in cache.",
                        type.Key()));
    }
    return loaded;
}

Loaded ReadDownloaded(const DiskDatabaseCache& cache, const DatabaseType& type, const DatabaseInfo& info) {
    const std::string json = DecompressString(info.SerializedData);
    Loaded loaded;
    try {
        // Parsed before it is written, so a payload that can't be read leaves the file and the
        // local hash untouched.
        loaded.Records = type.Read(json);
    } catch (const Exception&) {
        HvLogger::LogException(std::current_exception());
        return {};
    }
    // If the write reports false, the records are still used, but their new hash isn't noted.
    loaded.IsOnDisk = cache.WriteDatabase(type, info.SerializedData, *loaded.Records);
    return loaded;
}

Task<> AllOf(const Loads& loads) { return WhenAll(std::vector<Task<>>(loads.begin(), loads.end())); }

/// Reads on the pool those that the server has no newer version of.
Loads StartCachedLoads(const DiskDatabaseCache& cache, const Manifest& local, const Manifest& remote) {
    Loads loads;
    for (const DatabaseType& type : DatabaseType::All()) {
        const std::string* const hash = remote.Find(type.Key());
        // A key that the local manifest lacks counts as outdated, and one that the server doesn't
        // list doesn't. With A=1 and B=2 on the server and only A=1 here, A is read, B is skipped,
        // and a type C that neither lists is read.
        const bool isOutdated = hash && local.TryGet(type.Key()) != *hash;
        // An outdated type gets a finished, empty load. It keeps the indices in step and makes
        // AskForMissing request that database.
        loads.push_back(isOutdated ? FromResult(Loaded())
                                   : RunOnPool([cache, &type] { return ReadCached(cache, type); }));
    }
    return loads;
}

// Goes by what was really read and not by the hashes, so a database whose hash matches but whose
// file is damaged is requested too. The loads must have finished, as their results are taken here.
GetMultipleDatabaseRequest AskForMissing(const Loads& loads, const Manifest& remote) {
    OrderedSet<std::string> present;
    for (std::size_t index = 0; index < loads.size(); ++index) {
        if (loads[index].Result().Records) present.Add(DatabaseType::All()[index].Key());
    }
    GetMultipleDatabaseRequest request;
    for (const auto& [key, hash] : remote) {
        if (!present.Contains(key)) request.DatabaseIds.push_back(key);
    }
    return request;
}

// A database that was sent replaces its first load. One that wasn't sent and couldn't be read
// before gets the outdated copy, and otherwise the first load stands.
void StartDownloadedLoads(Loads& loads, const DiskDatabaseCache& cache,
                          const GetMultipleDatabaseResponse& response) {
    for (std::size_t index = 0; index < loads.size(); ++index) {
        const DatabaseType& type = DatabaseType::All()[index];
        const auto info =
            std::ranges::find(response.Databases, type.Key(), [](const auto& each) { return each->Key; });
        if (info != response.Databases.end()) {
            loads[index] =
                RunOnPool([cache, &type, info = *info] { return ReadDownloaded(cache, type, *info); });
        } else if (!loads[index].Result().Records) {
            loads[index] = RunOnPool([cache, &type] { return ReadOutdated(cache, type); });
        }
    }
}

}  // namespace

DatabaseService::DatabaseService(Ref<ServerDispatcher> dispatcher) : _dispatcher(std::move(dispatcher)) {}

Task<> DatabaseService::UpdateOrCacheData() {
    const DiskDatabaseCache cache(std::filesystem::path(PathFinder::PersistentData()) / "Databases");
    cache.CheckForManifestVersionChange();
    Manifest local = cache.ReadLocalManifest();
    const auto manifest =
        (co_await _dispatcher->Send(GetDatabaseManifestRequest(), {.RetryCount = RequestRetryCount}))
            .Require();
    const Manifest& remote = manifest->DatabaseHashes;

    Loads loads = StartCachedLoads(cache, local, remote);
    co_await AllOf(loads);
    const auto fetched =
        co_await _dispatcher->Send(AskForMissing(loads, remote), {.RetryCount = RequestRetryCount});
    StartDownloadedLoads(loads, cache, *fetched.Require());
    co_await AllOf(loads);

    // Records enter memory only after all loads have finished, so an exception before this point
    // leaves those in memory as they were.
    for (std::size_t index = 0; index < loads.size(); ++index) {
        const DatabaseType& type = DatabaseType::All()[index];
        const Loaded& loaded = loads[index].Result();
        if (!loaded.Records) continue;
        Add(type, *loaded.Records);
        const std::string* const hash = remote.Find(type.Key());
        // Such records can come from the device, because StartCachedLoads also reads types that
        // the server doesn't list. The exception comes before the local manifest is written.
        if (!hash) {
            throw Exception(
                fmt::format("Database '{}' not found in remote manifest. Server failed to deserialize it (or "
                            "is unaware it exists).",
                            type.Key()));
        }
        // Otherwise the old hash stays. With 1 here and 2 on the server, an outdated copy leaves
        // 1, so the next update sees the difference and asks again.
        if (loaded.IsOnDisk) local.Set(type.Key(), *hash);
    }
    cache.WriteLocalManifest(local);
}

// A uid counts across all classes, and the first record with it wins. If a and b are in memory and
// b and c arrive, the list becomes a, b, c, with b still the old object.
void DatabaseService::Add(const DatabaseType& type, const Records& records) {
    std::shared_ptr<const Records>& ofClass = _byClass[*type.Class];
    Records all = ofClass ? *ofClass : Records();
    for (const auto& record : records) {
        if (_byUid.TryAdd(OrEmpty(record->Uid), record)) all.push_back(record);
    }
    ofClass = std::make_shared<const Records>(std::move(all));
    JoinClasses();
}

// Lookups go by exact class, so a base class has records only through the lists built here, in the
// order written. A new record class has to be named under each of its bases, or asking for the
// base misses its records. Runs after every change to a class's list; a class without records adds
// nothing.
void DatabaseService::JoinClasses() {
    const auto join = [this]<class Base, class... Classes>() {
        Records joined;
        for (const std::type_info* const type : {&typeid(Classes)...}) {
            const auto part = FindAll(*type, nullptr);
            joined.insert(joined.end(), part->begin(), part->end());
        }
        _byClass[typeid(Base)] = std::make_shared<const Records>(std::move(joined));
    };
    // The classes appear in no parameter, so they can't be deduced and have to be given to the
    // lambda's call operator by name.
    join.operator()<ResourceData, GearItemResource, XpResource, ElementResource, CharacterShardResource,
                    BattleItemResource, CurrencyRessource, MilestoneResource, EnergyResource,
                    PlayerProfileFrameData, PlayerProfilePortraitData, PlayerProfileTitleData,
                    StrongholdXpResource, StrongholdShardResource, TechItemResource>();
    join.operator()<BattleCharacterData, CharacterData, RaidBossData>();
    join.operator()<EquipableItemResource, GearItemResource, TechItemResource>();
}

std::vector<std::string> DatabaseService::GetTypeManifest(const std::type_info& type) const {
    std::vector<std::string> uids;
    for (const auto records = FindAll(type, nullptr); const auto& record : *records)
        uids.push_back(OrEmpty(record->Uid));
    return uids;
}

void DatabaseService::FlushData(const Records& records) {
    for (const auto& record : records) {
        // Only the very object in memory is forgotten. A different record with the same uid, such
        // as one that Add turned down, is passed over.
        if (Find(OrEmpty(record->Uid)) != record) continue;
        _byUid.Remove(OrEmpty(record->Uid));
        // Through a reference typeid gives the record's actual class, which is the key of its
        // list.
        const BaseData& data = *record;
        auto& ofClass = _byClass[typeid(data)];
        Records left = *ofClass;
        std::erase(left, record);
        ofClass = std::make_shared<const Records>(std::move(left));
    }
    JoinClasses();
}

void DatabaseService::ForceFlushCache(const std::type_info& type) {
    // The uids are taken from the class's list, so this has to come before the list is erased.
    for (const auto flushed = FindAll(type, nullptr); const auto& record : *flushed)
        _byUid.Remove(OrEmpty(record->Uid));
    _byClass.erase(type);
    JoinClasses();
}

// The joined lists of the base classes lie in the same map and go with it, so there is nothing to
// join again.
void DatabaseService::ForceFlushAllCaches() {
    _byUid.clear();
    _byClass.clear();
}

std::shared_ptr<const BaseData> DatabaseService::Find(std::string_view uid) const {
    return _byUid.TryGet(uid).value_or(nullptr);
}

// The filter goes unused, since the lists are already sorted by class. An unknown class gives one
// shared empty list, never null, so callers can go through the result without a check.
std::shared_ptr<const DatabaseService::Records> DatabaseService::FindAll(const std::type_info& type,
                                                                         bool (*)(const BaseData&)) const {
    static const auto none = std::make_shared<const Records>();
    const auto found = _byClass.find(type);
    return found == _byClass.end() ? none : found->second;
}

}  // namespace Havrel
