/*
 * Lays out an amount above a slider with a button on either side; the buttons call the inherited
 * `Step`, which does nothing unless `AutoManageStep` is set.
 */
#include "game/ui/widgets/progress/AmountPicker.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void AmountPicker::Build(Builder<AmountPicker>& ui) {
    ui->AutoManageStep = true;
    ui->SetStepAmount(1);
    ui->ProgressText = ui.AsColumn().Number().FontSize(48).Centered();
    const auto row = ui.Row().Gap(Space::Medium);
    row.IconButton("Less", "minus").OnClick(&AmountPicker::Step, -1.f);
    ui->_minText = row.Text().Named("Min");
    ui->ProgressBar = row.SliderBar("Slider").Grow();
    // Keeps the handle on whole amounts, to match the buttons' step of 1.
    ui->ProgressBar->WholeNumbers = true;
    ui->_maxText = row.Text().Named("Max");
    row.IconButton("More", "plus").OnClick(&AmountPicker::Step, 1.f);
}

}  // namespace Havrel
