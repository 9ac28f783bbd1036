namespace Externals;

/// <summary>Hands out the depths at which dialogs are painted: each new one lies above all that are open.</summary>
public sealed class DialogCameraDepthManager
{
    /// <summary>Screens, and the cameras that look at the table, lie below.</summary>
    private const float DepthStartingPoint = 20;

    private readonly List<float> depthContainer = [DepthStartingPoint];

    public float RequestDepth()
    {
        float depth = depthContainer.Max() + 1;
        depthContainer.Add(depth);
        return depth;
    }

    public void ReleaseDepth(float depth) => depthContainer.Remove(depth);
}
