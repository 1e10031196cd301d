#pragma once

#include <vector>

#include "game/services/invites/INativeShareService.h"

namespace Havrel {

/// For a device without a sheet: it warns, and keeps what it was given.
class DisabledNativeShareService final : public INativeShareService {
public:
    std::vector<SharedContent> Shared;

private:
    Task<bool> OpenSheet(SharedContent content) override;
};

}  // namespace Havrel
