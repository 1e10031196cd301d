#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class BattleAction;
using ActionPtr = std::shared_ptr<BattleAction>;
using Actions = std::vector<ActionPtr>;

/// A piece of what the player is to see of a command. It is started once, and processed each frame until it
/// is completed. Its state never goes back.
class BattleAction : public std::enable_shared_from_this<BattleAction> {
public:
    enum class State {
        Unknown,  // not started
        Running,
        SoftCompleted,  // what follows may begin, though it still animates
        Completed,
    };

    BattleAction() = default;
    BattleAction(const BattleAction&) = delete;
    BattleAction& operator=(const BattleAction&) = delete;
    virtual ~BattleAction() = default;

    State CurrentState() const noexcept { return _state; }
    bool IsSoftCompleted() const noexcept { return _state >= State::SoftCompleted; }
    bool IsCompleted() const noexcept { return _state == State::Completed; }

    /// Starts it, or takes its next step.
    void Process();

    // Either may come twice, or late.
    void SoftComplete() noexcept;
    void Complete();
    /// For a view to call, whenever it likes.
    std::function<void()> SoftCompleteCallback();

    /// Those that it plays, not those that it only watches.
    virtual std::span<const ActionPtr> Children() const noexcept { return {}; }

    /// The board takes no move before it has had its effect.
    bool IsBoardBlocker = false;
    /// The next enemy's attack waits for it.
    bool IsHealthBarModifier = false;
    /// Runs once.
    std::function<void()> OnCompleted;

protected:
    virtual void Start() {}
    virtual void InternalProcess() {}

private:
    State _state = State::Unknown;
};

/// Those among the action and all that it plays, depth first.
Actions GetAllSubActions(const ActionPtr& action, const std::function<bool(const BattleAction&)>& filter);

}  // namespace Havrel
