/*
 * Wraps an animator so that setting a parameter it lacks, or having no animator at all, does
 * nothing instead of failing. Each setter asks Has first and then passes the call on.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"

namespace Havrel {

/// Sets those parameters that an animator has, and passes over the others.
class SafeAnimator {
public:
    explicit SafeAnimator(Ref<Ostrel::Animator> animator) : Animator(std::move(animator)) {}

    Ref<Ostrel::Animator> Animator;

    void SetTrigger(AnimatorName name) const {
        if (Has(name)) Animator->SetTrigger(name);
    }
    void SetFloat(AnimatorName name, float value) const {
        if (Has(name)) Animator->SetFloat(name, value);
    }
    void SetInteger(AnimatorName name, int value) const {
        if (Has(name)) Animator->SetInteger(name, value);
    }
    void SetBool(AnimatorName name, bool value) const {
        if (Has(name)) Animator->SetBool(name, value);
    }

private:
    // The null check has to come first, since the lookup dereferences the animator.
    bool Has(AnimatorName name) const { return Animator && ContainsParam(*Animator, name); }
};

}  // namespace Havrel
