using Engine;

namespace Externals;

/// <summary>
/// Beside a dialog's frame: the dialog is only as high as the rows of its list need, up to the height it was given. Switched off
/// while rows come one by one, it leaves the dialog as it is.
/// </summary>
/// <param name="list">Fills the dialog down to a foot that stays as high as it is.</param>
/// <param name="whileEmpty">The height that leaves room for what an empty list says.</param>
public sealed class GrowsWithList(ScrollList list, float whileEmpty) : Component
{
    private float most;

    /// <summary>For lists that may say that nobody is there while they have rows of another kind.</summary>
    public float Least { get; init; }

    protected override void OnCreated()
    {
        most = Rect.Height;
        list.Content.Reshaped += Fit;
    }

    protected override void OnEnabled() => Fit();

    private void Fit()
    {
        if (!IsActive) return;
        float rows = list.Content.Height, others = Rect.Height - list.Rect.Height;
        Rect.SizeDelta = Rect.SizeDelta with { Y = rows > 0 ? Math.Clamp(others + rows, Least, most) : whileEmpty };
    }
}
