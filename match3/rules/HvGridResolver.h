#pragma once

#include "match3/rules/StandardGridResolver.h"

namespace Brannoc {

/// The game's rules: squares of two by two match as well as runs.
class HvGridResolver final : public StandardGridResolver {
public:
    HvGridResolver() : StandardGridResolver(true) {}
};

}  // namespace Brannoc
