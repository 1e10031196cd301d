/*
 * Turns an error and those nested in it into a code, an identifier and a log text. Each walk
 * follows InnerError until it gives null, so a chain must never lead back to itself.
 */
#include "backend/core/errors/Error.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace OvrinNet {

// Letter and module number come from the outermost error alone, then each error adds its reason. A
// TokenError over a RequestError over a 404 gives O6-1-5-5, or O6-1 when not hierarchical.
std::string IError::GetErrorCode(bool hierarchical) const {
    std::string code = fmt::format("{}{}", Prefix().Letter, ModuleErrorCode());
    for (const IError* error = this; error; error = hierarchical ? error->InnerError() : nullptr)
        code += fmt::format("-{}", error->ReasonNumber());
    return code;
}

std::string IError::GetIdentifier(bool hierarchical) const {
    std::string identifier = fmt::format("{}_{}", Prefix().Name, ShortTypeName(typeid(*this)));
    for (const IError* error = this; error; error = hierarchical ? error->InnerError() : nullptr)
        identifier += "_" + error->ReasonName();
    return identifier;
}

const IError& IError::GetBaseError() const { return InnerError() ? InnerError()->GetBaseError() : *this; }

std::string IError::ToString(LogLevel verbosity) const {
    const std::string rule = std::string(53, '-') + '\n';
    std::string text = rule;
    Write(text, verbosity);
    // Write covers one error only, so the nested ones are walked here.
    for (const IError* inner = InnerError(); inner && verbosity >= LogLevel::Debug;
         inner = inner->InnerError()) {
        text += "Nested error:\n";
        inner->Write(text, verbosity);
    }
    return text + rule;
}

void IError::Write(std::string& text, LogLevel verbosity) const {
    text += fmt::format("Error {}: {}\n", GetErrorCode(true), GetIdentifier(true));
    if (verbosity >= LogLevel::Debug) text += fmt::format("Message: {}\n", Message);
}

}  // namespace OvrinNet
