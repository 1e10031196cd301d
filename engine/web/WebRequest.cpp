/*
 * Checks a request for line breaks, moves it into a shared operation and hands that to the current
 * engine's web client. The same operation goes back to the caller, who can read the answer from it
 * or abort it.
 */
#include "engine/web/WebRequest.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"

namespace Ostrel {

namespace {

bool HasLineBreak(std::string_view text) { return text.find_first_of("\r\n") != std::string_view::npos; }

}  // namespace

std::shared_ptr<WebOperation> WebRequest::Send() && {
    // A line break would let a value add headers, or a whole request, of its own.
    if (HasLineBreak(Method)) throw ArgumentException("The method has a line break.", "Method");
    for (const auto& [name, value] : RequestHeaders) {
        if (HasLineBreak(name) || HasLineBreak(value)) {
            throw ArgumentException("A request header has a line break.", "RequestHeaders");
        }
    }
    // The request is moved only after the checks, so one that is refused is left whole.
    auto operation = std::make_shared<WebOperation>(std::move(*this));
    Engine::Current().Web.Start(operation);
    return operation;
}

WebOperation::WebOperation(WebRequest request) : _request(std::move(request)) {}

void WebOperation::Abort() noexcept {
    if (IsDone()) return;
    // The flag is set before the wake, so the thread finds it when it looks.
    _isAborted = true;
    Engine::Current().Web.Wake();
}

std::optional<std::string> WebOperation::ResponseHeader(std::string_view name) const {
    const auto lower = [](char letter) {
        return 'A' <= letter && letter <= 'Z' ? static_cast<char>(letter + 32) : letter;
    };
    // Of several headers with the same name, the first is returned.
    const auto found = std::ranges::find_if(_responseHeaders, [&](const auto& header) {
        return std::ranges::equal(header.first, name, {}, lower, lower);
    });
    if (found == _responseHeaders.end()) return std::nullopt;
    return found->second;
}

}  // namespace Ostrel
