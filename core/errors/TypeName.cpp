#include "core/errors/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace Ovrin {

std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> demangled(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    std::string name = demangled ? demangled.get() : type.name();
    for (std::size_t at = name.find("::"); at != std::string::npos; at = name.find("::", at + 1)) {
        name.replace(at, 2, ".");
    }
    return name;
}

}  // namespace Ovrin
