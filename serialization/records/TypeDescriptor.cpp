/*
 * Joins the keys into a tag, "havrel" and "Wallet" into "havrel.Wallet", appending to what the
 * text already holds.
 */
#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

std::string TypeDescriptor::Tag() const {
    std::string tag;
    AppendTag(tag);
    return tag;
}

void TypeDescriptor::AppendTag(std::string& text) const {
    text += PrefixKey;
    if (!PrefixKey.empty()) text += '.';
    text += Key;
}

}  // namespace Ovrin
