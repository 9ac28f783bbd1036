using Engine;

namespace Externals;

/// <summary>Lifts a part of a screen out of the blur of the dialogs before it. It can be seen there, but not pressed.</summary>
internal sealed class AboveDialogs(SceneObject part)
{
    private const float FadeSeconds = 0.2f;

    private readonly SortingOverride layer = part.AddComponent(new SortingOverride { Depth = EarningDepths.Counters, Enabled = false });
    private readonly GroupAlpha group = part.GetOrAddComponent<GroupAlpha>()!;
    private Tween? fade;

    /// <summary>It comes into focus over its own blurred picture.</summary>
    public void Raise()
    {
        fade?.Kill();
        if (!layer.Enabled) group.Alpha = 0;
        (layer.Enabled, group.BlocksPointer) = (true, false);
        fade = group.FadeTo(1, FadeSeconds);
    }

    /// <param name="fades">False when the dialogs have gone: there is no blur to sink into.</param>
    public void Lower(bool fades)
    {
        fade?.Kill();
        if (fades && layer.Enabled) fade = group.FadeTo(0, FadeSeconds).OnComplete(PutBack);
        else PutBack();
    }

    private void PutBack() => (layer.Enabled, group.BlocksPointer, group.Alpha) = (false, true, 1);
}
