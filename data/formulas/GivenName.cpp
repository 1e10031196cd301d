/*
 * Collects the given names in a set that is made on first use, so global names can register in
 * whatever order they are initialized.
 */
#include "data/formulas/GivenName.h"

#include <unordered_set>

namespace Havrel {
namespace {

std::unordered_set<FormulaName>& Names() {
    static auto& names = *new std::unordered_set<FormulaName>;
    return names;
}

}  // namespace

GivenName::GivenName(const char* text) : FormulaName(text) { Names().insert(*this); }

bool GivenName::Exists(FormulaName name) { return Names().contains(name); }

}  // namespace Havrel
