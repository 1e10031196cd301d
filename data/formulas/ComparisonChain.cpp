/*
 * Splits a text at its comparison signs into operands and comparisons, then evaluates the
 * neighbouring pairs and combines their results.
 */
#include "data/formulas/ComparisonChain.h"

namespace Havrel {

// For "a < b <= c" the operands are "a ", " b " and " c", and the comparisons Less and
// LessOrEqual.
ComparisonChain::ComparisonChain(std::string_view text) {
    for (auto at = text.find_first_of("<>"); at != std::string_view::npos; at = text.find_first_of("<>")) {
        const bool isLess = text[at] == '<';
        // With the sign as the last character, substr starts at the end of the text, which is
        // allowed and gives an empty view.
        const bool orEqual = text.substr(at + 1).starts_with('=');
        _operands.emplace_back(text.substr(0, at));
        _comparisons.push_back(orEqual  ? isLess ? Comparison::LessOrEqual : Comparison::GreaterOrEqual
                               : isLess ? Comparison::Less
                                        : Comparison::Greater);
        text.remove_prefix(at + (orEqual ? 2 : 1));
    }
    // The rest is always added, also without any sign, so there is one operand more than
    // comparisons and at + 1 in Evaluate stays in range.
    _operands.emplace_back(text);
}

bool ComparisonChain::Evaluate(const FormulaValues& variables, RandomSource random) const {
    bool holds = true;
    for (std::size_t at = 0; at < _comparisons.size(); ++at) {
        // Left comes before right, and an inner operand is evaluated again for the next pair: a <
        // b <= c evaluates a, b, b, c. Reusing a value would shift the random numbers drawn later.
        const double left = _operands[at].Evaluate(variables, random);
        const double right = _operands[at + 1].Evaluate(variables, random);
        switch (_comparisons[at]) {
            case Comparison::LessOrEqual:
                holds &= left <= right;
                break;
            case Comparison::GreaterOrEqual:
                holds &= left >= right;
                break;
            case Comparison::Less:
                holds &= left < right;
                break;
            case Comparison::Greater:
                holds &= left > right;
                break;
        }
    }
    return holds;
}

}  // namespace Havrel
