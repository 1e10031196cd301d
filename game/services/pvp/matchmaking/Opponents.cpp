/*
 * Turns raw matchmaking profiles into usable opponents, by leaving out unfit entries of a list and
 * by unpacking and checking a single delivered profile.
 */
#include "game/services/pvp/matchmaking/Opponents.h"

#include "core/errors/Errors.h"
#include "data/MatchmakingState.h"
#include "data/PvpPlayerProfile.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"

namespace Havrel {

std::vector<MatchedOpponentModel> OfferedOpponents(const MatchmakingState& state, int playerTrophies,
                                                   const Ref<const IDatabaseService>& database) {
    std::vector<MatchedOpponentModel> opponents;
    for (const auto& profile : state.OpponentProfiles) {
        MatchedOpponentModel opponent(profile, playerTrophies, database);
        const std::size_t known = opponent.OpponentCharacterModels.size();
        // Both counts must agree: a team of 5 with 4 known models drops the whole opponent. An
        // empty team needs the first test, since 0 equals 0.
        if (known > 0 && known == profile->Characters.size()) opponents.push_back(std::move(opponent));
    }
    return opponents;
}

std::shared_ptr<const PvpPlayerProfile> DecodeMatchableProfile(std::string_view data) {
    constexpr std::size_t MostBytes = 256 * 1024;
    auto profile = TirroSerializerInterop::ReadJson<std::shared_ptr<const PvpPlayerProfile>>(
        Gunzip(FromBase64(data), MostBytes));
    // An empty pointer becomes an exception, so callers can use the result without a check of
    // their own.
    if (!profile) throw InvalidDataException("It holds no profile.");
    return profile;
}

}  // namespace Havrel
