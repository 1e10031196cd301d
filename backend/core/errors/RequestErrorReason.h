/*
 * Lists the reasons for which a request fails and gives eight of them an exception class. Code
 * that catches a ReasonedException can read its Reason without knowing the subclass.
 */
#pragma once

#include <cstdint>
#include <exception>
#include <string>

#include "core/errors/Errors.h"

namespace OvrinNet {

// Counted from 0, these numbers end up in error codes: Http is 5, so its code begins O1-5.
// Inserting or reordering a reason changes the codes of those after it.
enum class RequestErrorReason : std::uint16_t {
    Unknown,
    BadSendState,
    Disabled,
    Internal,
    Token,
    Http,
    Parse,
    Timeout,
    TimeToLive,
    Canceled,
    ResponseValidation,
    RampDown,
    AccountBump,
    SessionNotFound,
    RequestValidation
};

/// A failure that says which reason a request that ends with it reports.
class ReasonedException : public Exception {
public:
    ReasonedException(RequestErrorReason reason, const std::string& message, std::exception_ptr inner)
        : Exception(message, std::move(inner)), Reason(reason) {}

    RequestErrorReason Reason;
};

// Fixes the reason by type, so a thrower can't pair a class with the wrong one.
template <RequestErrorReason ItsReason>
class ExceptionFor : public ReasonedException {
public:
    explicit ExceptionFor(const std::string& message = {}, std::exception_ptr inner = nullptr)
        : ReasonedException(ItsReason, message, std::move(inner)) {}
};

// Reports Internal, as the list has no reason for the network alone.
class NetworkException : public ExceptionFor<RequestErrorReason::Internal> {
public:
    using ExceptionFor::ExceptionFor;
};

class InvalidTokenException : public ExceptionFor<RequestErrorReason::Token> {
public:
    using ExceptionFor::ExceptionFor;
};

class RampDownException : public ExceptionFor<RequestErrorReason::RampDown> {
public:
    using ExceptionFor::ExceptionFor;
};

class SessionBumpException : public ExceptionFor<RequestErrorReason::AccountBump> {
public:
    using ExceptionFor::ExceptionFor;
};

class SessionNotFoundException : public ExceptionFor<RequestErrorReason::SessionNotFound> {
public:
    using ExceptionFor::ExceptionFor;
};

class BadSendStateException : public ExceptionFor<RequestErrorReason::BadSendState> {
public:
    using ExceptionFor::ExceptionFor;
};

class ResponseParsingException : public ExceptionFor<RequestErrorReason::Parse> {
public:
    using ExceptionFor::ExceptionFor;
};

// Stands for RequestValidation (14), not for ResponseValidation (10), which has no class here.
class InvalidRequestException : public ExceptionFor<RequestErrorReason::RequestValidation> {
public:
    using ExceptionFor::ExceptionFor;
};

}  // namespace OvrinNet
