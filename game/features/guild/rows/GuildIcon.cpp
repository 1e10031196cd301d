/*
 * Turns an icon id into a picture by using it as an index into the configured list, which is asked
 * for anew on each call.
 */
#include "game/features/guild/rows/GuildIcon.h"

#include <fmt/format.h>

#include "data/GameObjectDataRef.h"
#include "data/SocialConfig.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

std::shared_ptr<const SocialConfig> Config() {
    return RootServices::Get<IDatabaseService>()->GetConfig<SocialConfig>();
}

}  // namespace

void GuildIcon::Build(Builder<GuildIcon>& ui) {
    ui->_picture = ui.AsOverlay().Size(IconSize::Medium).Add<PortraitImage>().Cover();
}

int GuildIcon::GetTotalCount() { return static_cast<int>(Config()->GuildIcon.size()); }

void GuildIcon::Show(std::int64_t iconId) const {
    // Even the fallback needs a first icon, so with an empty list the picture stays as it was.
    if (GetTotalCount() == 0) return HvLogger::LogError("No icons data.");
    const bool isListed = 0 <= iconId && iconId < GetTotalCount();
    if (!isListed) HvLogger::LogWarning(fmt::format("Icon {} is out of bounds.", iconId));
    // With five icons, ids 0 to 4 load their own, while 5 or -1 leaves a warning and loads icon 0.
    _picture->Load(GameObjectBundledRef(Config()->GuildIcon[isListed ? iconId : 0]));
}

}  // namespace Havrel
