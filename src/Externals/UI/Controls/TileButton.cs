/*
 * Puts a picture, a name and a badge on a panel that acts as one button. The constructor builds
 * them under one content object, which it gives to the base as Content; OnCreated adds the panel
 * and hangs the content. Fit then adapts picture and letters whenever the tile is reshaped, and
 * OnStateChanged fades a disabled tile and enlarges the picture under the pointer.
 */
using Engine;

namespace Externals;

/// <summary>
/// A large button with a picture: a slab of plaster, a thing that looks over its upper edge, and its name below. About 178
/// × 108; lower ones have a smaller thing, narrow ones smaller letters.
/// </summary>
public sealed class TileButton : Button
{
    /// <summary>
    /// BelowThing is the height kept free of the picture, and Narrow the width under which the
    /// smaller letters are used.
    /// </summary>
    private const float ThingSize = 76, Lifted = 1.07f, BelowThing = 28, Narrow = 120, SmallestInNarrow = 12;

    private readonly ThingGraphic thing = new() { TakesPointer = false };
    private readonly Badge badge = new() { TakesPointer = false };
    private readonly Label label = new()
    {
        Style = Theme.Strong(18),
        Alignment = At.Center,
        MaxLines = 1,
        BestFit = true,
        SmallestSize = Theme.SmallestLetters,
        TakesPointer = false,
    };
    private readonly ScreenObject content, thingPlace, textPlace, badgePlace;

    public TileButton()
    {
        FocusMark = FocusRing.Around(Theme.PanelRadius);
        // Hidden until Thing is set, as the badge is until it gets a text.
        thingPlace = new ScreenObject("Thing") { Active = false, Place = (At.Top, 0, 10, ThingSize, ThingSize), Components = [thing] };
        badgePlace = new ScreenObject("Badge") { Active = false, Place = (At.TopRight, 3, 5, 26, 26), Components = [badge] };
        textPlace = new ScreenObject("Text")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, AnchoredPosition = new(0, 6) },
            Components = [label],
        };
        content = new ScreenObject("Content") { Fill = new(0), Children = [thingPlace, textPlace, badgePlace] };
        Content = content.Rect;
    }

    public string Text { get => label.Text; set => label.Text = value; }

    /// <summary>None for tiles that bring a picture of their own.</summary>
    public Thing? Thing
    {
        // Whether the place is active decides if there is a thing: after null is set, the graphic
        // still holds the last one, but it is neither shown nor returned.
        get => thingPlace.Active ? thing.Thing : null;
        set
        {
            thingPlace.Active = value is not null;
            if (value is not null) thing.Thing = value;
        }
    }

    /// <summary>Something new waits behind it; empty for nothing.</summary>
    public string Badge
    {
        get => badge.Text;
        set
        {
            badge.Text = value;
            badgePlace.Active = value.Length > 0;
        }
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(new Panel());
        SceneObject.AddComponent(new ButtonClickScaler());
        this.AddClickSound();
        this.Hang(content, below: true);
        this.Hang(FocusMark!, below: true);
        Reading.Arrange(content);
        Rect.Reshaped += Fit;
        // The sizes from the constructor don't know the tile's own, so they are fitted once by
        // hand besides at each reshaping.
        Fit();
    }

    private void Fit()
    {
        bool isNarrow = Rect.Width < Narrow;
        // The picture is full size from a height of 104 upwards: at 108 it is 76, at 90 only 62.
        thingPlace.Rect.SizeDelta = new(MathF.Min(ThingSize, Rect.Height - BelowThing));
        // The anchors span the tile, so this is what the name leaves free of the width: a tile of
        // 178 gives it 158, one of 110 gives it 106. A width of exactly 120 doesn't count as
        // narrow.
        textPlace.Rect.SizeDelta = new(isNarrow ? -4 : -20, 32);
        (label.Style, label.SmallestSize) = isNarrow ? (Theme.Strong(14.5f), SmallestInNarrow) : (Theme.Strong(18), Theme.SmallestLetters);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        thing.Alpha = label.Alpha = State == ControlState.Disabled ? 0.45f : 1;
        // Stops the growing or shrinking still under way, so that a pointer passing quickly leaves
        // one movement, not two against each other. It works on the scale, while Fit sets the
        // size, so neither undoes the other.
        Tweens.Kill(thingPlace.Rect);
        thingPlace.Rect.ScaleTo(State == ControlState.Hover ? Lifted : 1, Theme.Release);
    }
}
