#pragma once

#include "content/reader/GameContent.h"
#include "tests/kit/ProjectFolder.h"

namespace Havrel {

/// The project's own content, read once for all tests of a program.
inline const GameContent& SampleContent() {
    static const GameContent content(ProjectFolder() / "content");
    return content;
}

}  // namespace Havrel
