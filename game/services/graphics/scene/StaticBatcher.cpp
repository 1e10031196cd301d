/*
 * Merges child meshes into one in a coroutine started from OnStarted. Batch hands each readable
 * mesh to Append and yields when its time for the frame is used up. The own filter gets the result
 * only after the last mesh, and the merged objects are destroyed after that, so they remain in
 * place while the work goes on.
 */
#include "game/services/graphics/scene/StaticBatcher.h"

#include "data/logging/HvLogger.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Mesh.h"
#include "engine/rendering/MeshFilter.h"
#include "engine/rendering/MeshRenderer.h"
#include "support/time/Stopwatch.h"

namespace Havrel {

void StaticBatcher::OnStarted() { StartCoroutine(Batch()); }

Routine StaticBatcher::Batch() {
    const Ref<MeshFilter> own = GetGameObject()->GetComponent<MeshFilter>();
    const Ref<MeshRenderer> renderer = GetGameObject()->GetComponent<MeshRenderer>();
    if (!own || !renderer)
        throw InvalidOperationException("A batcher needs a mesh filter and a renderer on its object.");
    const auto found = GetGameObject()->GetComponentsInChildren<MeshFilter>();
    const auto combined = std::make_shared<Mesh>();
    std::vector<Ref<GameObject>> merged;
    Stopwatch stopwatch;
    stopwatch.Start();
    for (const Ref<MeshFilter>& filter : std::vector<Ref<MeshFilter>>(found.begin(), found.end())) {
        // Children can vanish between frames, so each reference is checked when its turn comes.
        if (!filter || filter == own || !filter->SharedMesh) continue;
        if (!filter->SharedMesh->IsReadable) {
            HvLogger::LogError("Mesh should be readable : " + filter->SharedMesh->Name());
            continue;
        }
        Append(*combined, *filter->SharedMesh, *filter->GetTransform());
        merged.emplace_back(filter->GetGameObject());
        // Checked after a mesh is appended, so each frame gets at least one done, even one that
        // takes longer than MaxMillis.
        if (stopwatch.ElapsedMilliseconds() < MaxMillis) continue;
        co_yield NextFrame;
        stopwatch.Restart();
    }
    combined->SetName("CombinedMesh_" + (BatchMaterial ? BatchMaterial->Name() : ""));
    own->SharedMesh = combined;
    renderer->SetSharedMaterial(BatchMaterial);
    for (const Ref<GameObject>& object : merged) {
        if (object) Destroy(object.Get());
    }
}

void StaticBatcher::Append(Mesh& combined, const Mesh& source, const Transform& place) const {
    // Taken before the positions are added, as it shifts the new indices past the earlier
    // vertices: after a mesh of 4, index 0 becomes 4.
    const auto base = static_cast<int>(combined.Positions.size());
    const Matrix toParent = place.LocalToParent();
    for (const Vector3& position : source.Positions)
        combined.Positions.push_back(toParent.MultiplyPoint(position));
    for (const int index : source.Triangles)
        combined.Triangles.push_back(base + index);

    // Needs the new positions to be in already, as it pads the list to their count. If the first
    // mesh has 4 vertices and no colours, it adds 4 fillers, so that the second mesh's colours
    // start at 4 like its vertices.
    const auto append = [&]<class T>(bool isUsed, std::vector<T> Mesh::*list, T otherwise = {}) {
        if (!isUsed) return;
        (combined.*list).insert((combined.*list).end(), (source.*list).begin(), (source.*list).end());
        (combined.*list).resize(combined.Positions.size(), otherwise);
    };
    append(UseUv0, &Mesh::Uv0);
    append(UseUv1, &Mesh::Uv1);
    append(UseNormal, &Mesh::Normals);
    append(UseTangent, &Mesh::Tangents);
    append(UseColor, &Mesh::Colors, Color::White());
}

}  // namespace Havrel
