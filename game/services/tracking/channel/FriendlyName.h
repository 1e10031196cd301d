#pragma once

#include <string>

#include "data/BaseData.h"
#include "support/collections/Empty.h"

namespace Havrel {

/// How reports name a design record: by empty text when it is missing.
template <class Pointer>
std::string FriendlyNameOf(const Pointer& record) {
    return record ? OrEmpty(record->FriendlyName) : std::string();
}

}  // namespace Havrel
