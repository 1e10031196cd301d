#pragma once

#include <deque>
#include <map>
#include <string>

#include "support/random/Random.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {

/// Taps, holds and drags whatever takes input, presses back, types nonsense, and puts the device away for
/// hours. Now and then a screen is slow to come. In a storm the server fails it, too, and the game is killed.
class WildPlayer {
public:
    WildPlayer(TestGame& game, int seed, bool inStorm);

    /// Gives the errors that were logged meanwhile, but for those that a storm explains.
    std::vector<std::string> Act();
    /// Ends the storm, and presses what leads back until the hub is in sight. False if it never is.
    bool FindTheWayHome();

    std::string LastActions() const;

private:
    struct Target {
        std::string Path;
        Vector2 Point;
        bool TakesText;
    };

    std::vector<Target> FindTargets() const;
    const Target& PickSeldomTouched(const std::vector<Target>& targets);
    void Touch(const Target& target);
    void TouchAnywhere();
    void PutAway();
    void CauseFault();
    void Restart();
    void StepBack();
    bool IsHome();
    /// Lets the game run, but no time pass while an answer is on its way.
    void Pass(double seconds);
    void Note(std::string action);
    void NoteLog();
    bool Chance(int percent) { return _random.Next(0, 100) < percent; }

    TestGame& _game;
    Random _random;
    bool _inStorm;
    std::map<std::string, int> _touches;
    /// With what the game has logged meanwhile.
    std::deque<std::string> _notes;
    std::size_t _notedMessages = 0;
};

}  // namespace Havrel
