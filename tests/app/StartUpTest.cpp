#include <gtest/gtest.h>

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/login/LoginService.h"
#include "models/roster/RosterModel.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using Names = std::vector<std::string>;

TEST(StartUp, ANewPlayerPassesTheGatesOnceAndKeepsHisAccount) {
    TestGame game;
    game.Start();
    const std::int64_t account = game.AccountId();
    EXPECT_TRUE(game.Get<LoginService>()->IsFirstLogin());
    EXPECT_TRUE(game.Get<LoginService>()->IsFirstLoginToday());
    EXPECT_EQ(std::exchange(game.Popups.Shown, {}), (Names{"age", "legal", "method"}));

    game.Start();
    EXPECT_EQ(game.AccountId(), account);
    EXPECT_FALSE(game.Get<LoginService>()->IsFirstLogin());
    EXPECT_FALSE(game.Get<LoginService>()->IsFirstLoginToday());
    EXPECT_EQ(game.Popups.Shown, Names{});
}

}  // namespace
}  // namespace Havrel
