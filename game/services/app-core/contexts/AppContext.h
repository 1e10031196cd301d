#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// The root of all contexts, for one attempt to start the game and the play that follows. There is one at a
/// time.
class AppContext final : public Context {
public:
    /// What no context has is asked of the backend, which has to outlast this.
    explicit AppContext(Ref<IServiceProvider> backend = nullptr);
    ~AppContext() override;

    /// Empty between a restart's end of one root and the next.
    static Ref<AppContext> Binder() noexcept;

    /// The text that comes with the client as "version".
    static std::string AppVersion();
};

}  // namespace Havrel
