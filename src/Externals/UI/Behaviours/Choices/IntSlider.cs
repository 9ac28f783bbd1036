using Engine;

namespace Externals;

/// <summary>Shows how many of a few stages are done, by switching things on and off.</summary>
public sealed class IntSlider : Component
{
    private int stage;

    /// <summary>What shows when a stage is done, and what shows until then.</summary>
    public sealed record SliderStage(IReadOnlyList<SceneObject> ObjectsToEnable, IReadOnlyList<SceneObject> ObjectsToDisable);

    public IReadOnlyList<SliderStage> SliderStages { get; init; } = [];

    /// <summary>How many are done; more than there are count as all.</summary>
    public int Stage
    {
        get => stage;
        set
        {
            stage = Math.Clamp(value, 0, SliderStages.Count > 0 ? SliderStages.Count : int.MaxValue);
            for (int i = 0; i < SliderStages.Count; i++)
            {
                foreach (var thing in SliderStages[i].ObjectsToEnable) thing.Active = i < stage;
                foreach (var thing in SliderStages[i].ObjectsToDisable) thing.Active = i >= stage;
            }
        }
    }
}
