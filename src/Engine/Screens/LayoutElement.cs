namespace Engine;

/// <summary>Says what an object asks of its layout. What is set counts more than what the content would like.</summary>
public sealed class LayoutElement : Component
{
    private float? minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight;
    private bool ignore;

    /// <summary>The object is left where it is.</summary>
    public bool Ignore { get => ignore; set => Set(ref ignore, value); }

    public float? MinWidth { get => minWidth; set => Set(ref minWidth, value); }

    public float? MinHeight { get => minHeight; set => Set(ref minHeight, value); }

    public float? PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }

    public float? PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    /// <summary>Its share of the room that is left over, beside the shares of the others.</summary>
    public float? FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }

    public float? FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    protected internal override void OnEnabled() => Layouts.Changed(Rect);

    protected internal override void OnDisabled() => Layouts.Changed(Rect);

    internal bool Apply(Axis axis, ref float min, ref float preferred, ref float flexible)
    {
        var (ownMin, ownPreferred, ownFlexible) = axis == Axis.X
            ? (minWidth, preferredWidth, flexibleWidth)
            : (minHeight, preferredHeight, flexibleHeight);
        min = ownMin ?? min;
        preferred = ownPreferred ?? preferred;
        flexible = ownFlexible ?? flexible;
        return ownMin is not null || ownPreferred is not null || ownFlexible is not null;
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActive) Layouts.Changed(Rect);
    }
}
