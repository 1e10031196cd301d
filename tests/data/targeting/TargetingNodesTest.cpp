#include <gmock/gmock.h>

#include "data/ClampOperatorData.h"
#include "data/NodeLink.h"
#include "data/NullNodeLink.h"
#include "data/targeting/TargetingNodes.h"

namespace Havrel {
namespace {

TEST(TargetingNodes, KnowWhichPortsAreFed) {
    const auto link = std::make_shared<NodeLink>();
    const auto none = std::make_shared<NullNodeLink>();
    ClampOperatorData node;
    node.IncommingLinks = {none, link, nullptr, link};
    EXPECT_THAT(GetLinkedPortIndexes(node), testing::ElementsAre(1, 3));
}

}  // namespace
}  // namespace Havrel
