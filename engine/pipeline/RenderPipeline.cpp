/*
 * Collects passes from the active features, sorts them by event and takes them through their steps
 * with one shared context, whose commands are the result. The queue only borrows the passes; their
 * features own them.
 */
#include "engine/pipeline/RenderPipeline.h"

#include <algorithm>

#include "engine/application/Screen.h"
#include "engine/loop/Guarded.h"
#include "engine/loop/LoopLocal.h"

namespace Ostrel {

RenderPipeline& RenderPipeline::Default() { return LoopLocal<RenderPipeline>(); }

void RenderPipeline::Add(std::shared_ptr<RenderFeature> feature) {
    ThrowIfNull(feature, "feature");
    // Comes before the feature is listed, so one whose creation throws is not added.
    feature->Create();
    _features.push_back(std::move(feature));
}

std::shared_ptr<RenderFeature> RenderPipeline::Find(std::string_view name) const {
    const auto found = std::ranges::find(_features, name, &RenderFeature::Name);
    return found == _features.end() ? nullptr : *found;
}

std::vector<RenderCommand> RenderPipeline::Run(const Camera& camera) const {
    std::vector<RenderPass*> queue;
    for (const auto& feature : _features) {
        if (feature->IsActive) Guarded([&] { feature->AddPasses(camera, queue); });
    }
    // Stable, so passes with the same event keep the order in which their features were added.
    std::ranges::stable_sort(queue, {}, &RenderPass::When);

    RenderContext context{camera, {Screen::Width(), Screen::Height(), SampleCount}};
    // The step is the outer loop: a pass can rely on every SetUp having had its turn before the
    // first Execute.
    for (const auto step : {&RenderPass::SetUp, &RenderPass::Execute, &RenderPass::CleanUp}) {
        for (RenderPass* const pass : queue)
            Guarded([&] { (pass->*step)(context); });
    }
    return std::move(context.Commands);
}

}  // namespace Ostrel
