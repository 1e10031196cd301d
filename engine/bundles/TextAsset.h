#pragma once

#include <string>

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// The bytes of a file in a bundle.
class TextAsset final : public DataObject {
public:
    explicit TextAsset(std::string text) : Text(std::move(text)) {}

    const std::string Text;
};

}  // namespace Ostrel
