#pragma once

#include <cstdint>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// Asks what others have done, which the server hardly tells by itself: every two minutes while the player is
/// at home, and at once when he comes back to it after longer.
class News final : public Trackable {
public:
    static constexpr std::int64_t SecondsBetweenQuestions = 120;

    explicit News(Ref<Context> root);

private:
    void Update();
    Task<> Ask();
    Task<> AskOfGuild() const;

    const Ref<Context> _root;
    Task<> _asking = CompletedTask();
    std::int64_t _askedAt = 0;
    /// Since then. Nobody sees what is new in an idle game.
    bool _hasPlayed = true;
};

}  // namespace Havrel
