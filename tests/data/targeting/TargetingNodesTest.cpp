/*
 * Checks two lookups on the graph of a targeting asset: which input ports of a node have a link,
 * and which node has a given id.
 */
#include <gmock/gmock.h>

#include "data/ClampOperatorData.h"
#include "data/NodeLink.h"
#include "data/NullNodeLink.h"
#include "data/TargetingAsset.h"
#include "data/targeting/TargetingIds.h"
#include "data/targeting/TargetingNodes.h"

namespace Havrel {
namespace {

TEST(TargetingNodes, KnowWhichPortsAreFed) {
    const auto link = std::make_shared<NodeLink>();
    const auto none = std::make_shared<NullNodeLink>();
    ClampOperatorData node;
    // A NullNodeLink counts as unlinked just as a null pointer does, and the indexes keep counting
    // across both, hence 1 and 3.
    node.IncommingLinks = {none, link, nullptr, link};
    EXPECT_THAT(GetLinkedPortIndexes(node), testing::ElementsAre(1, 3));
}

TEST(TargetingNodes, AreFoundByTheirIds) {
    const auto output = std::make_shared<ClampOperatorData>(), first = std::make_shared<ClampOperatorData>();
    output->Id = TargetingIds::OutputNodeId;
    first->Id = 0;
    TargetingAsset asset;
    // The output node comes second, so it must be found by its id and not by its place.
    asset.Nodes = {first, output};
    EXPECT_EQ(GetNode(asset, TargetingIds::OutputNodeId), output.get());
    EXPECT_EQ(GetNode(asset, 7), nullptr);
}

}  // namespace
}  // namespace Havrel
