#pragma once

#include <vector>

#include "game/services/invites/INativeShareService.h"

namespace Havrel {

/// For a device without a sheet: the text is copied, and the player gets to see it.
class DisabledNativeShareService final : public INativeShareService {
public:
    std::vector<SharedContent> Shared;

private:
    Task<bool> OpenSheet(SharedContent content) override;
};

}  // namespace Havrel
