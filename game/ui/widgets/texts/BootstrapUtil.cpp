/*
 * Counts the loading tips by probing numbered localization keys from 1 upwards, and picks one of
 * those keys at random.
 */
#include "game/ui/widgets/texts/BootstrapUtil.h"

#include <algorithm>
#include <fmt/core.h>

#include "client-kit/localization/LocalizationManager.h"
#include "engine/math/GlobalRandom.h"

namespace Havrel {

namespace {

std::string TipKey(int number) { return fmt::format("IDS_TIP_{:03}", number); }

}  // namespace

int BootstrapUtil::GetMaxNumberOfTips() {
    const LocalizationManager* const texts = LocalizationManager::GetInstance();
    int count = 0;
    while (texts && texts->ContainsKey(TipKey(count + 1)))
        ++count;
    return count;
}

std::string BootstrapUtil::GenerateTip() {
    // With no texts loaded the count becomes 1, so the result is IDS_TIP_001.
    const int count = std::max(GetMaxNumberOfTips(), 1);
    // With 3 tips a draw of 2.4 gives 1 + 2 = 3; a draw of exactly 3 would give 4, which min
    // brings back to 3.
    return TipKey(std::min(1 + static_cast<int>(GlobalRandom::Range(0, static_cast<float>(count))), count));
}

}  // namespace Havrel
