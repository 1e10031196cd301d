/*
 * Merges the three lists of an achievement response into one.
 */
#include "backend/game-server/commands/AchievementCommands.h"

namespace OvrinNet {

std::vector<Achievement> AchievementGetResponse::Achievements() const {
    std::vector<Achievement> all;
    // Works on copies: the lists of the response keep their own State untouched.
    const auto add = [&](const std::vector<Achievement>& list, AchievementState state) {
        for (const Achievement& achievement : list)
            all.emplace_back(achievement).State = state;
    };
    // The order of these calls is the order of the result: with 2 locked, 1 in progress and 3
    // unlocked, the unlocked ones begin at index 3.
    add(Locked, AchievementState::Locked);
    add(InProgress, AchievementState::InProgress);
    add(Unlocked, AchievementState::Unlocked);
    return all;
}

}  // namespace OvrinNet
