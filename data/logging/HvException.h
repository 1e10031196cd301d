#pragma once

#include "core/errors/Errors.h"

namespace Havrel {

/// A message on its way to the crash reports, with the failure that it is about, if there is one.
class HvException : public Exception {
public:
    using Exception::Exception;
};

}  // namespace Havrel
