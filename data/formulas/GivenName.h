#pragma once

#include "data/formulas/FormulaName.h"

namespace Havrel {

/// The name of a value that code gives to formulas. It is known from the program's start, so that content can
/// be asked to read no other.
class GivenName : public FormulaName {
public:
    GivenName(const char* text);

    static bool Exists(FormulaName name);
};

}  // namespace Havrel
