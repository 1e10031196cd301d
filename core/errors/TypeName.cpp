/*
 * Makes readable names of runtime types by undoing the compiler's mangling and putting dots for
 * the double colons.
 */
#include "core/errors/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace Ovrin {

std::string TypeName(std::type_index type) {
    int status = 0;
    // The demangled text is allocated with malloc, so it has to go back through free. It is null
    // on failure, and the mangled name then serves instead.
    const std::unique_ptr<char, decltype(&std::free)> demangled(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    std::string name = demangled ? demangled.get() : type.name();
    for (std::size_t at = name.find("::"); at != std::string::npos; at = name.find("::", at + 1)) {
        name.replace(at, 2, ".");
    }
    return name;
}

std::string ShortTypeName(const std::type_info& type) {
    const std::string name = TypeName(type);
    // The name starts behind the last dot outside brackets: "Ovrin.Event<Ovrin.Item>" gives
    // "Event<Ovrin.Item>". Without such a dot it is the whole name.
    std::size_t start = 0;
    int depth = 0;  // dots inside brackets belong to the types named there
    for (std::size_t at = 0; at < name.size(); ++at) {
        if (name[at] == '<' || name[at] == '(') ++depth;
        if (name[at] == '>' || name[at] == ')') --depth;
        if (name[at] == '.' && depth == 0) start = at + 1;
    }
    return name.substr(start);
}

}  // namespace Ovrin
