#pragma once

#include "core/Namespaces.h"

/// What kind of build this is, for services that only some have: `Service<X>().OnlyIf(Condition::Ostrel)`.
namespace OvrinNet::Condition {

/// Inside the engine, and there in the game itself or in its editor.
constexpr bool Ostrel() { return true; }
constexpr bool OstrelPlayer() { return true; }
constexpr bool OstrelEditor() { return Ostrel() && !OstrelPlayer(); }

constexpr bool Standalone() { return !Ostrel(); }
constexpr bool NotOstrelPlayer() { return !OstrelPlayer(); }
constexpr bool NotOstrelEditor() { return !OstrelEditor(); }

}  // namespace OvrinNet::Condition
