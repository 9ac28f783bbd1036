using Engine;

namespace Externals;

/// <summary>Shows an object only while its tag is allowed.</summary>
public sealed class EnableObjectIfTagAllowed : ZuvoBehaviour
{
    [Inject] private TagAllower tagAllower = null!;

    public TagAllower.Tag Tag { get; set; }

    protected override void OnStarted() => SceneObject.Active = tagAllower.IsAllowed(Tag);
}
