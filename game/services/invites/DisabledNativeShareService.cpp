#include "game/services/invites/DisabledNativeShareService.h"

#include "data/logging/HvLogger.h"

namespace Havrel {

Task<bool> DisabledNativeShareService::OpenSheet(SharedContent content) {
    const std::string kind = content.MimeType.empty()                ? "Text"
                             : content.MimeType.starts_with("image") ? "Image"
                                                                     : "Video";
    HvLogger::LogWarning("Share" + kind + " is not implemented on this platform");
    Shared.push_back(std::move(content));
    return FromResult(false);
}

}  // namespace Havrel
