#pragma once

#include <functional>
#include <string_view>

#include "engine/objects/Linked.h"
#include "engine/text/Label.h"

namespace Havrel {

template <class T>
class Builder;

/// What a control says: a text, or the member that gets its label. With `{}` it has no label.
class Caption {
public:
    Caption() = default;
    Caption(const char* text) : _text(text), _isPresent(true) {}
    Caption(std::string_view text) : _text(text), _isPresent(true) {}
    template <class T>
    Caption(Linked<T>& member, std::string_view text = {})
        : _text(text),
          _isPresent(true),
          _wire([&member](const auto& label) { member = label.template Get<T>(); }) {}

private:
    friend class Node;

    std::string_view _text;
    bool _isPresent = false;
    std::function<void(const Builder<Label>&)> _wire;
};

}  // namespace Havrel
