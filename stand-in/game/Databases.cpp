/*
 * Packs the design records into one compressed JSON text per database type, and answers requests
 * for the manifest, for one database or for several. The three handlers read the same packed copy,
 * which the world derives from its content, so a hash in the manifest belongs to the text that the
 * other two hand out. A key that names no database is refused.
 */
#include "stand-in/game/Databases.h"

#include "content/reader/GameContent.h"
#include "data/DatabaseInfo.h"
#include "data/GetDatabaseManifestRequest.h"
#include "data/GetDatabaseManifestResponse.h"
#include "data/GetDatabaseRequest.h"
#include "data/GetDatabaseResponse.h"
#include "data/GetMultipleDatabaseRequest.h"
#include "data/GetMultipleDatabaseResponse.h"
#include "data/database/DatabaseType.h"
#include "stand-in/world/Refusal.h"
#include "stand-in/world/World.h"
#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"
#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"

namespace StandIn {
namespace {

/// Packed once for a world.
struct PackedDatabases {
    explicit PackedDatabases(Call& call) {
        DatabaseType::Records records;
        for (const auto& [uid, record] : call.Content().Design().All())
            records.push_back(record);
        for (const DatabaseType& type : DatabaseType::All()) {
            const std::string json = type.Write(records);
            // Taken of the plain JSON, before compression, so the hash follows the records and not
            // the way Gzip happens to pack them.
            HashWriter hash(HashAlgorithm::Md5);
            hash.Write(json);
            const auto info = std::make_shared<DatabaseInfo>();
            info->Key = type.Key();
            info->Hash = ToHex(hash.Finish());
            info->SerializedData = ToBase64(Gzip(json));
            ByKey.Add(type.Key(), info);
        }
    }

    OrderedDictionary<std::string, std::shared_ptr<const DatabaseInfo>> ByKey;
};

std::shared_ptr<const DatabaseInfo> DatabaseOf(Call& call, std::string_view key) {
    const auto* const info = call.World.Derived<PackedDatabases>(call).ByKey.Find(key);
    Require(info != nullptr, "FailedToFindData");
    // Hands out the packed entry itself by shared pointer, so a large text isn't copied for a
    // response.
    return *info;
}

void GetManifest(Call& call, const GetDatabaseManifestRequest&, GetDatabaseManifestResponse& response) {
    for (const auto& [key, info] : call.World.Derived<PackedDatabases>(call).ByKey)
        response.DatabaseHashes.Add(key, info->Hash);
}

void GetOne(Call& call, const GetDatabaseRequest& request, GetDatabaseResponse& response) {
    response.Database = DatabaseOf(call, request.DatabaseId);
}

void GetSeveral(Call& call, const GetMultipleDatabaseRequest& request,
                GetMultipleDatabaseResponse& response) {
    // One unknown key refuses the whole request. The answers keep the order of the keys.
    for (const std::string& key : request.DatabaseIds)
        response.Databases.push_back(DatabaseOf(call, key));
}

}  // namespace

void AddDatabaseCommands(Commands& commands) {
    commands.Add(GetManifest);
    commands.Add(GetOne);
    commands.Add(GetSeveral);
}

}  // namespace StandIn
