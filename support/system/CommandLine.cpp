/*
 * Turns a flat list of arguments into names with optional values, which the lookups then read. The
 * process's own arguments come from the proc file system and are parsed once, on the first call of
 * Global().
 */
#include "support/system/CommandLine.h"

#include <fmt/format.h>
#include <fstream>
#include <vector>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

CommandLine ReadOwnArguments() {
    std::ifstream file("/proc/self/cmdline", std::ios::binary);
    std::vector<std::string> texts;
    for (std::string text; std::getline(file, text, '\0');)
        texts.push_back(std::move(text));
    // These pointers borrow from the strings in texts, which must not change until the constructor
    // has copied them.
    std::vector<const char*> args;
    for (const std::string& text : texts)
        args.push_back(text.c_str());
    return CommandLine(args);
}

}  // namespace

CommandLine::CommandLine(std::span<const char* const> args) {
    std::optional<std::string> pending;
    for (const std::string_view argument : args) {
        const bool isName = argument.starts_with('-');
        // A name waits here until the next argument shows whether it has a value: "-a -b 5" stores
        // a without one and b with 5. A text that follows no name, such as the program's path, is
        // dropped.
        if (pending) _args.Set(*pending, isName ? std::nullopt : std::optional<std::string>(argument));
        pending = isName ? std::optional<std::string>(argument.substr(1)) : std::nullopt;
    }
    if (pending) _args.Set(*pending, std::nullopt);
}

const CommandLine& CommandLine::Global() {
    static const CommandLine global = ReadOwnArguments();
    return global;
}

const std::optional<std::string>& CommandLine::GetArgument(std::string_view name) const {
    if (const auto* value = _args.Find(name)) return *value;
    throw ArgumentException(fmt::format("The command-line argument \"{}\" has not been specified.", name));
}

std::optional<std::string> CommandLine::GetArgumentOrDefault(std::string_view name,
                                                             std::optional<std::string> defaultValue) const {
    const auto* value = _args.Find(name);
    return value ? *value : std::move(defaultValue);
}

}  // namespace Ovrin
