/*
 * Checks which object a pool hands out next, when its actions run, and what happens to objects
 * that die or actions that throw. Items carry numbers in creation order, so the results show
 * whether an object was reused or newly made. Pools of Ref do not own their objects; there the
 * vector named scene does, and removing from it destroys them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;

struct Item : Trackable {
    explicit Item(int number = 0) : Number(number) {}
    int Number;
};

TEST(GenericPool, ReusesTheLatestReturnedAndRunsItsActions) {
    std::string calls;
    int made = 0;
    // The arguments are the factory, the action on taking, the action on returning, and how many
    // objects to make in advance.
    GenericPool<std::unique_ptr<Item>> pool(
        [&] { return std::make_unique<Item>(++made); },
        [&](const auto& item) { calls += "<" + std::to_string(item->Number); },
        [&](const auto& item) { calls += ">" + std::to_string(item->Number); }, 2);
    auto second = pool.Get();
    auto first = pool.Get();
    auto third = pool.Get();
    pool.Pool(std::move(first));
    pool.Pool(std::move(third));
    // The two objects made in advance run the returning action first, which gives ">1>2". Taking
    // then gives 2, 1 and a new 3.
    EXPECT_EQ(calls, ">1>2<2<1<3>1>3");

    const auto idle = pool.Clear();
    ASSERT_EQ(idle.size(), 2u);
    EXPECT_EQ(idle[0]->Number, 3);
    EXPECT_EQ(idle[1]->Number, 1);
    EXPECT_EQ(pool.Get()->Number, 4);
    EXPECT_EQ(GenericPool<std::unique_ptr<Item>>().Get()->Number, 0);
}

TEST(RetrievableGenericPool, TakesBackWhatIsStillOut) {
    std::vector<std::unique_ptr<Item>> scene;
    RetrievableGenericPool<Ref<Item>> pool([&] {
        return Ref<Item>(scene.emplace_back(std::make_unique<Item>(static_cast<int>(scene.size()))).get());
    });
    const auto a = pool.Get();
    const auto b = pool.Get();
    const auto c = pool.Get();
    const auto gone = pool.Get();
    EXPECT_THAT(pool.Unpooled(), ElementsAre(a, b, c, gone));
    pool.Pool(b);
    // Destroys the object behind gone while the pool still lists it as out.
    scene.pop_back();

    pool.RetrieveAll();
    EXPECT_THAT(pool.Unpooled(), ElementsAre());
    // a and c were returned in the order they were taken, so c, the latest, comes out first.
    EXPECT_EQ(pool.Get(), c);
    EXPECT_EQ(pool.Get(), a);
    // With true they go back in reverse, so the next calls repeat the previous order: c, a, and
    // then b, which had stayed idle.
    pool.RetrieveAll(true);
    EXPECT_EQ(pool.Get(), c);
    EXPECT_EQ(pool.Get(), a);
    EXPECT_EQ(pool.Get(), b);
}

TEST(GenericPool, ForgetsWhatIsGone) {
    GenericPool<std::unique_ptr<Item>> records;
    // A null that is returned must never be lent again.
    records.Pool(nullptr);
    EXPECT_TRUE(records.Get());

    std::vector<std::unique_ptr<Item>> scene;
    GenericPool<Ref<Item>> views([&] { return scene.emplace_back(std::make_unique<Item>()).get(); });
    views.Pool(views.Get());
    // The view dies while idle in the pool, so the next Get has to pass over it and make another.
    scene.clear();
    EXPECT_TRUE(views.Get());
}

TEST(RetrievableGenericPool, KeepsTrackWhenAnActionFails) {
    bool fail = true;
    RetrievableGenericPool<std::shared_ptr<Item>> pool({}, {}, [&](const auto&) {
        if (fail) throw PoolException("full");
    });
    const auto item = pool.Get();
    EXPECT_THROW(pool.RetrieveAll(), PoolException);
    // The item must stay listed as out when its returning action throws, or the second RetrieveAll
    // could not find it.
    EXPECT_THAT(pool.Unpooled(), ElementsAre(item));
    fail = false;
    pool.RetrieveAll();
    EXPECT_EQ(pool.Get(), item);
}

}  // namespace
}  // namespace Ovrin
