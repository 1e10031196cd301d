#pragma once

#include "models/battle/characters/ICountdown.h"

namespace Havrel {

/// Lets an enemy that has no basic attack act in every turn, and shows nothing.
class EnemyWithoutBasicAttackCountdown final : public ICountdown {
public:
    int MaxTurnCountdown() const noexcept override { return Max; }
    int Count() const noexcept override { return _count; }
    bool Elapsed() const noexcept override { return true; }
    std::string DisplayText() const override { return {}; }

    void Reset() noexcept override { _count = Max; }
    void Set(int count) noexcept override { _count = count; }
    void Tick() noexcept override {
        if (_count == 1) _count = 0;
    }

private:
    static constexpr int Max = 2;

    int _count = Max;
};

}  // namespace Havrel
