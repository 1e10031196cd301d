#pragma once

#include "sdk/identity/CoppaService.h"

namespace Talvera {

/// The way to the age state. It starts with its first use.
class OstrelCoppaService {
public:
    static void Init() { Service(); }
    static CoppaService& Service();
};

}  // namespace Talvera
