#pragma once

#include "core/errors/Errors.h"

namespace Havrel {

struct BaseData;

/// Two records have the same uid.
class DataAlreadyCachedException : public Exception {
public:
    explicit DataAlreadyCachedException(const BaseData& data);
};

}  // namespace Havrel
