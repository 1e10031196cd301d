/*
 * Adds copies of one ownable character to the design data, each with a shard resource of its own.
 */
#include "tests/app/kit/EnlargeRoster.h"

#include <fmt/format.h>

#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/database/IDatabaseService.h"

namespace Havrel {

void EnlargeRoster(GameContent& content, std::size_t characters) {
    const auto all = content.Design().GetAll<CharacterData>();
    const auto original = *std::ranges::find(all, true, &CharacterData::IsPlayerOwnable);
    const auto shard = content.Design().GetAll<CharacterShardResource>().front();
    // With 30 ownable characters and 32 wanted, it adds copy-30 and copy-31. Where there are
    // enough already, it adds nothing.
    for (std::size_t count = std::ranges::count(all, true, &CharacterData::IsPlayerOwnable);
         count < characters; ++count) {
        const auto copy = std::make_shared<CharacterData>(*original);
        copy->FriendlyName = copy->Uid = fmt::format("copy-{}", count);
        content.Design().Set(copy);
        const auto shards = std::make_shared<CharacterShardResource>(*shard);
        shards->FriendlyName = shards->Uid = *copy->Uid + "-shard";
        // Otherwise the new shards would still belong to the character of the copied ones.
        shards->Character.Uid = *copy->Uid;
        content.Design().Set(shards);
    }
}

}  // namespace Havrel
