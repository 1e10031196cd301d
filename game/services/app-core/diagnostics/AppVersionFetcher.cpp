/*
 * Picks one of two bundled text assets by the flag and returns its trimmed text, or an empty
 * string without the asset.
 */
#include "game/services/app-core/diagnostics/AppVersionFetcher.h"

#include "engine/bundles/Resources.h"
#include "engine/bundles/TextAsset.h"
#include "support/text/Text.h"

namespace Havrel {

std::string AppVersionFetcher::GetAppVersion(bool full) {
    const auto version = Resources::Load<TextAsset>(full ? "fullVersion" : "version");
    return version ? std::string(Trim(version->Text)) : "";
}

}  // namespace Havrel
