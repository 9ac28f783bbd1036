using Engine;

namespace Externals;

/// <summary>A frame around things that may all be missing: it hides itself when they are. Looked at once, after the start.</summary>
public sealed class DisableIfHasNoActiveChildren : ZuvoBehaviour
{
    /// <summary>Gives the children time to decide whether they show.</summary>
    public int CheckAfterFrames { get; set; } = 1;

    public void DisableIfNoActiveChildren() => SceneObject.Active = SceneObject.Children.Any(static child => child.Active);

    protected override void OnStarted() => RunAfterFrames(Math.Max(0, CheckAfterFrames), DisableIfNoActiveChildren);
}
