#pragma once

#include "game/services/invites/IDynamicLinks.h"
#include "runtime-kit/injection/IInitable.h"

namespace Havrel {

/// For a device without such a service: links stay as long as they are, and arrive as any other link of the
/// game does.
class PlainDynamicLinks final : public IDynamicLinks, public IInitable {
public:
    void Init() override;
    Task<std::string> Shorten(std::string longLink) override { return FromResult(std::move(longLink)); }

private:
    void OnDeepLink(const std::string& url);
};

}  // namespace Havrel
