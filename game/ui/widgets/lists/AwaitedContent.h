#pragma once

#include "core/tasks/Task.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Stands where something is shown once a server has sent it: a ring until then, and the offer of another try
/// when it can't be had.
///
///     _view->Waiting().Await(FetchBoard(), Bind<&Leaderboard::Open>(this));
class AwaitedContent final : public Component {
public:
    static void Build(Builder<AwaitedContent>& ui);

    /// What is hidden until it has come.
    Linked<GameObject> Content;

    /// The task shows it, and tells whether it has come. Only the latest counts.
    void Await(Task<bool> fetch, Handler<> retry);
    /// It has come in another way.
    void Stop();

private:
    void OnRetry();
    Task<> Follow(Task<bool> fetch);
    /// Of the two signs; null for neither.
    void Show(const Ref<GameObject>& sign) const;

    Wired<GameObject> _ring;
    Wired<GameObject> _failure;
    NotCloned<Task<bool>> _fetch;
    NotCloned<Handler<>> _retry;
};

}  // namespace Havrel
