/*
 * Checks the names under which database types are known, the lists of uids that the service keeps
 * in memory, and the cache on disk. Records are made by Named with nothing but a uid and are
 * handed over as shared, constant base data. The cache is given each database twice: packed as
 * text, and as the records themselves.
 */
#include <gmock/gmock.h>

#include "data/CurrencyRessource.h"
#include "data/EnergyResource.h"
#include "game/services/app-core/databases/DatabaseService.h"
#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

// The name has to be one of DatabaseType::All(), since the search result is dereferenced without a
// check.
const DatabaseType& Type(std::string_view name) {
    return *std::ranges::find(DatabaseType::All(), name, &DatabaseType::Name);
}

template <class T>
std::shared_ptr<const BaseData> Named(std::string uid) {
    const auto record = std::make_shared<T>();
    record->Uid = std::move(uid);
    return record;
}

TEST(DatabaseType, IsKnownToTheServerAndOnTheDeviceByItsName) {
    EXPECT_EQ(DatabaseType::All().size(), 81u);
    EXPECT_EQ(Type("PlayerLevelConfig").Key(), "B_PLAYERLEVELCONFIG");
    EXPECT_EQ(Type("PlayerLevelConfig").Directory(), "-1306635641");
    // A key is "B_" and the name in capitals, cut to 20 characters. "B_PLAYERLEVELCONFIG" has 19
    // and stays whole, while this name loses everything after the R of "Rank".
    EXPECT_EQ(Type("LeaderboardRewardRankData").Key(), "B_LEADERBOARDREWARDR");
    EXPECT_EQ(Type("LeaderboardRewardRankData").Directory(), "-137620592");
}

TEST(DatabaseService, ListsResourcesByKindAndForgetsThemEverywhere) {
    DatabaseService service(nullptr);
    const auto gold = Named<CurrencyRessource>("gold");
    service.Add(Type("EnergyResource"), {Named<EnergyResource>("stamina")});
    service.Add(Type("CurrencyRessource"), {gold, Named<CurrencyRessource>("gems")});
    // The stamina was added first but is listed last, so the kinds do not come in the order of
    // adding. Within one kind, gold and gems keep theirs.
    EXPECT_THAT(service.GetTypeManifest(typeid(ResourceData)), ElementsAre("gold", "gems", "stamina"));

    // One flush takes the record out of the list of its own type and out of that of the base type
    // ResourceData.
    service.FlushData({gold});
    EXPECT_THAT(service.GetTypeManifest(typeid(ResourceData)), ElementsAre("gems", "stamina"));
    EXPECT_THAT(service.GetTypeManifest(typeid(CurrencyRessource)), ElementsAre("gems"));
    // The service only lets go of its share: the record lives on as long as the test holds it.
    EXPECT_EQ(gold->Uid, "gold");
}

TEST(DiskDatabaseCache, TellsTheUidsOfWhatItHolds) {
    GameLoop game;  // or else the next test would hear of the error
    const TemporaryFolder folder;
    const DiskDatabaseCache cache(folder.Path());
    const DatabaseType& currencies = Type("CurrencyRessource");
    const DatabaseType::Records records{Named<CurrencyRessource>("gold"), Named<CurrencyRessource>("gems")};
    RecordedReports reports;
    // Nothing has been written yet, so the list is empty and the lack is reported instead of
    // thrown.
    EXPECT_THAT(cache.ReadAllUids(currencies), ElementsAre());
    EXPECT_THAT(reports.Take(),
                testing::Contains("No database has been downloaded yet for type \"CurrencyRessource\"."));

    // The payload is the written records, gzipped and then put into Base64. Afterwards the uids
    // come back in the order of the records.
    EXPECT_TRUE(cache.WriteDatabase(currencies, ToBase64(Gzip(currencies.Write(records))), records));
    EXPECT_THAT(cache.ReadAllUids(currencies), ElementsAre("gold", "gems"));
}

}  // namespace
}  // namespace Havrel
