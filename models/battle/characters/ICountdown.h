/*
 * Lets an owner tick, set and reset a countdown without knowing how it counts.
 */
#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// Turns that pass until something happens.
class ICountdown {
public:
    virtual ~ICountdown() = default;

    virtual int MaxTurnCountdown() const noexcept = 0;
    virtual int Count() const noexcept = 0;
    // To be asked instead of comparing Count with 0: EnemyWithoutBasicAttackCountdown has elapsed
    // at every count.
    virtual bool Elapsed() const noexcept = 0;
    virtual std::string DisplayText() const = 0;

    virtual void Reset() noexcept = 0;
    virtual void Set(int count) noexcept = 0;
    virtual void Tick() noexcept = 0;
};

}  // namespace Havrel
