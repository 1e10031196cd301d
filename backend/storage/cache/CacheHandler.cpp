/*
 * Makes the stamp for a new entry and compares a stored stamp with the current one.
 */
#include "backend/storage/cache/CacheHandler.h"

namespace OvrinNet {

CacheMetadata CacheHandler::Metadata(std::string gameVersion) const {
    return {std::move(gameVersion), DataVersion ? DataVersion() : std::nullopt, FormatVersion};
}

bool CacheHandler::IsValid(const CacheMetadata& stored, std::string gameVersion) const {
    const CacheMetadata current = Metadata(std::move(gameVersion));
    // SurvivesGameUpdates waives the game version only; the data version, the format version and
    // Validation can still reject the stamp.
    return (SurvivesGameUpdates || stored.GameVersion == current.GameVersion) &&
           stored.DataVersionEquals(current) && stored.FormatVersion == current.FormatVersion &&
           (!Validation || Validation(stored));
}

}  // namespace OvrinNet
