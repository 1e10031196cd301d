#pragma once

#include "core/errors/Errors.h"

// What goes wrong between bytes, trees of values and messages.

namespace OvrinNet {

class MissingNonOptionalParameterException : public Exception {
public:
    using Exception::Exception;
};

class TypeMismatchException : public Exception {
public:
    using Exception::Exception;
};

class UnsupportedDataTypeException : public Exception {
public:
    using Exception::Exception;
};

}  // namespace OvrinNet
