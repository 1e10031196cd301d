/*
 * Builds the message from a format known only at run time, with a missing type shown as an empty
 * name, so a message that uses just {1} can pass a null interface.
 */
#include "runtime-kit/injection/InjectionException.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace Brannoc {

namespace {
std::string NameOf(const std::type_info* type) { return type ? ShortTypeName(*type) : std::string(); }
}  // namespace

InjectionException::InjectionException(std::string_view format, const std::type_info* interface,
                                       const std::type_info* implementation, std::exception_ptr inner)
    : Exception(fmt::format(fmt::runtime(format), NameOf(interface), NameOf(implementation)),
                std::move(inner)),
      _interface(interface),
      _implementation(implementation) {}

}  // namespace Brannoc
