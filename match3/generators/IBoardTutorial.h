#pragma once

#include <memory>

#include "core/life/Trackable.h"

namespace Havrel {
struct TutorialStepData;
}

namespace Brannoc {

/// The tutorial, as far as it has to do with boards.
class IBoardTutorial : public Trackable {
public:
    /// None while no tutorial runs.
    virtual std::shared_ptr<const Havrel::TutorialStepData> GetCurrentTutorialStep() const = 0;
    /// The move that the player was made to do has come to its end on the board.
    virtual void OnGridAction() = 0;
};

}  // namespace Brannoc
