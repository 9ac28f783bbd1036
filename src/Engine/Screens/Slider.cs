using System.Numerics;

namespace Engine;

/// <summary>A value chosen by dragging a handle along its track, or with the arrow keys.</summary>
public class Slider : Selectable, IDrag, IMove
{
    private float min, max = 1, current;
    private bool wholeNumbers;

    public event Action<float>? ValueChanged;

    public float Min { get => min; set => SetLimits(value, max); }

    public float Max { get => max; set => SetLimits(min, value); }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Value = current;
        }
    }

    public float Value
    {
        get => current;
        set => Set(value, tells: true);
    }

    /// <summary>How far the value is on its way from the least to the greatest, 0 to 1.</summary>
    public float Share
    {
        get => max > min ? (current - min) / (max - min) : 0;
        set => Value = min + ((max - min) * Math.Clamp(value, 0, 1));
    }

    public bool IsVertical { get; set; }

    /// <summary>Part of the track from its beginning to the value; stretched within its parent, the track.</summary>
    public RectTransform? FillPart { get; set; }

    /// <summary>Stands at the value; its parent is the way it can go.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Shows a value without telling anybody: for what mirrors a setting.</summary>
    public void SetQuietly(float value) => Set(value, tells: false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnDrag(PointerEvent e) => Follow(e);

    public bool OnMove(MoveDirection direction)
    {
        int way = (direction, IsVertical) switch
        {
            (MoveDirection.Right, false) or (MoveDirection.Up, true) => 1,
            (MoveDirection.Left, false) or (MoveDirection.Down, true) => -1,
            _ => 0,
        };
        if (way == 0 || !IsUsable) return false;
        // The knob goes where the arrow points, also on a track that is turned round for languages read from the right.
        if (!IsVertical && Track.ToWorld.M11 < 0) way = -way;
        Value += way * (wholeNumbers ? 1 : (max - min) / 20);
        return true;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private RectTransform Track => Handle?.Parent as RectTransform ?? Rect;

    private void Follow(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsUsable) return;
        var (from, to) = Track.Bounds;
        var place = (Track.FromScreen(e.Position) - from) / Vector2.Max(to - from, Vector2.One);
        Share = IsVertical ? place.Y : place.X;
    }

    private void SetLimits(float newMin, float newMax)
    {
        (min, max) = (newMin, newMax);
        Value = current;
        Show();
    }

    private void Set(float value, bool tells)
    {
        value = Math.Clamp(wholeNumbers ? MathF.Round(value) : value, min, MathF.Max(min, max));
        if (value == current) return;
        current = value;
        Show();
        if (tells) ValueChanged?.Invoke(value);
    }

    private void Show()
    {
        var end = IsVertical ? new Vector2(1, Share) : new Vector2(Share, 1);
        if (FillPart is not null) (FillPart.AnchorMin, FillPart.AnchorMax) = (Vector2.Zero, end);
        if (Handle is not null) Handle.AnchorMin = Handle.AnchorMax = IsVertical ? new Vector2(0.5f, Share) : new Vector2(Share, 0.5f);
    }
}
