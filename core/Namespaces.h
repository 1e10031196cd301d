#pragma once

// Each family of code sees the names of those below it, so that they read without a prefix. A name of its own
// always wins over one from below.

namespace Ovrin {}  // namespace Ovrin

namespace Ostrel {  // the engine layer
using namespace Ovrin;
}

namespace Brannoc {  // the client kit
using namespace Ovrin;
using namespace Ostrel;
}  // namespace Brannoc

namespace OvrinNet {  // the backend client
using namespace Ovrin;
using namespace Brannoc;
}  // namespace OvrinNet

namespace Talvera {  // the parent company's SDKs
using namespace Ovrin;
using namespace Ostrel;
}  // namespace Talvera

namespace Havrel {  // the game and its data
using namespace Ovrin;
using namespace Ostrel;
using namespace Brannoc;
}  // namespace Havrel
