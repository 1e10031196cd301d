/*
 * Shows a countdown as readable text together with a ring that is filled by the share of time
 * left.
 */
#include "game/features/campaign/map/nodes/LivingWorldNodeTimer.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"

namespace Havrel {

void LivingWorldNodeTimer::Build(Builder<LivingWorldNodeTimer>& ui) {
    ui->_timerRadial = ui.AsRow().On(Surface::Pill).FillRing(IconSize::Tiny);
    ui->_timerText = ui.Number();
}

void LivingWorldNodeTimer::SetTimer(std::int64_t msRemaining, std::int64_t msMax) const {
    _timerText->SetText(ReadableTimeUtil::MilisecondsToReadable(msRemaining));
    // A maximum of 0 empties the ring instead of being divided by; 15000 of 60000 fills a quarter.
    _timerRadial->SetFillAmount(msMax > 0 ? static_cast<float>(msRemaining) / static_cast<float>(msMax) : 0);
}

}  // namespace Havrel
