#pragma once

#include <string>

#include "support/collections/OrderedDictionary.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {

using HttpHeaders = OrderedDictionary<std::string, std::string, IgnoreCase>;

}  // namespace OvrinNet
