#pragma once

#include "core/life/Ref.h"

namespace Havrel {

class Context;
class SocialManager;
struct GuildNews;

/// Tells the player what others have decided about him, wherever he is in the home. What happens during a
/// battle waits for him there.
class GuildNewsController final : public Trackable {
public:
    explicit GuildNewsController(Ref<Context> home);

private:
    void Tell() const;
    void Tell(const GuildNews& news) const;

    const Ref<Context> _home;
    const Ref<SocialManager> _social;
};

}  // namespace Havrel
