using System.Numerics;

namespace Engine;

/// <summary>Shows which part of something long is seen, and moves it: by its handle, or page by page beside it.</summary>
public class ScrollBar : Selectable, IBeginDrag, IDrag
{
    private float place, shown = 1;
    private float grip;

    /// <summary>The player moved the handle; tells the new place.</summary>
    public event Action<float>? Moved;

    public bool IsVertical { get; set; } = true;

    /// <summary>Its parent is the way it can go. The first child when not given.</summary>
    public RectTransform Handle { get => field ??= (RectTransform)Transform.GetChild(0); set; }

    /// <summary>0 at the left or bottom, 1 at the right or top.</summary>
    public float Place => place;

    /// <summary>The part of the whole that is seen, 0 to 1.</summary>
    public float Shown => shown;

    public void Show(float newPlace, float newShown)
    {
        newPlace = Math.Clamp(newPlace, 0, 1);
        newShown = Math.Clamp(newShown, 0.08f, 1);
        if (newPlace == place && newShown == shown) return;
        (place, shown) = (newPlace, newShown);
        ShowHandle();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Left || !IsUsable) return;
        float at = Along(e), start = place * (1 - shown);
        grip = at - start;
        if (grip < 0) MoveTo(start - shown);
        else if (grip > shown) MoveTo(start + shown);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // Dragged from beside the handle, its middle comes under the pointer.
        if (grip < 0 || grip > shown) grip = shown / 2;
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && IsUsable) MoveTo(Along(e) - grip);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowHandle();
    }

    private void MoveTo(float start)
    {
        float room = 1 - shown;
        float wanted = room > 0 ? Math.Clamp(start / room, 0, 1) : 0;
        if (wanted == place) return;
        place = wanted;
        ShowHandle();
        Moved?.Invoke(wanted);
    }

    private float Along(PointerEvent e)
    {
        var track = (RectTransform)Handle.Parent!;
        var (from, to) = track.Bounds;
        var at = (track.FromScreen(e.Position) - from) / Vector2.Max(to - from, Vector2.One);
        return IsVertical ? at.Y : at.X;
    }

    /// <summary>Brings the look in line with place and size of what is seen.</summary>
    protected virtual void ShowHandle()
    {
        float start = place * (1 - shown);
        Handle.AnchorMin = IsVertical ? new Vector2(0, start) : new Vector2(start, 0);
        Handle.AnchorMax = IsVertical ? new Vector2(1, start + shown) : new Vector2(start + shown, 1);
    }
}
