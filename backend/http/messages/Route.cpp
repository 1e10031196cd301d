#include "backend/http/messages/Route.h"

namespace OvrinNet {

std::optional<std::string> Route::FullPath() const {
    std::optional<std::string> path = _parent ? _parent->FullPath() : std::nullopt;
    if (!_path) return path;
    return path ? *path + '/' + std::string(*_path) : std::string(*_path);
}

}  // namespace OvrinNet
