using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Something that was gained: a thing, how many, and its name, in a well of its colour. About 200 × 92.</summary>
public sealed class Gain : Component
{
    private readonly Well well = new();
    private readonly ThingGraphic thing = new();
    private readonly Label
        amount = Writing.Line("", Theme.Round(26)),
        what = Writing.Line("", Theme.Note);
    private readonly ScreenObject content, thingPlace, amountPlace, whatPlace;

    public Gain()
    {
        thingPlace = new ScreenObject("Thing") { Components = [thing] };
        amountPlace = new ScreenObject("Amount") { Components = [amount] };
        whatPlace = new ScreenObject("What") { Components = [what] };
        content = new ScreenObject("Content") { Fill = new(0), Children = [thingPlace, amountPlace, whatPlace] };
    }

    public Thing Thing { get => thing.Thing; set => thing.Thing = value; }

    public SKColor Tone { get => well.Tone; set => well.Tone = value; }

    /// <summary>From where it may fly.</summary>
    public Transform Source => thingPlace.Transform;

    /// <summary>Where the thing stands, whatever the language: it is about to leave there. Otherwise it stands first.</summary>
    public Vector2? ThingSide { get; init; }

    private bool IsFromRight => ThingSide is { } side ? side == At.Right : Reading.IsFromRight;

    public string Amount { get => amount.Text; set => amount.Text = value; }

    public string What
    {
        get => what.Text;
        set
        {
            what.Text = value;
            if (content.Parent is not null) Arrange();
        }
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(well);
        this.Hang(content);
        amount.Alignment = what.Alignment = IsFromRight ? At.Right : At.Left;
        Rect.Reshaped += Arrange;
        Arrange();
    }

    /// <summary>The name stands beside the thing; a long one has the whole width below.</summary>
    private void Arrange()
    {
        const float beside = 86, edge = 10;
        bool isLong = what.PreferredWidth * Theme.SmallestLetters / what.Style.Size > Rect.Width - beside - edge;
        float up = isLong ? 13 : 0, size = isLong ? 46 : 56;
        thingPlace.Rect.Place(IsFromRight ? At.Right : At.Left, IsFromRight ? -18 : 18, up, size, size);
        Put(amountPlace, isLong ? beside - 10 : beside, isLong ? up : 10, 36);
        Put(whatPlace, isLong ? 18 : beside, isLong ? -27 : -20, 30);

        void Put(ScreenObject part, float start, float y, float height)
        {
            float aside = (start - edge) / 2;
            (part.Rect.AnchorMin, part.Rect.AnchorMax) = (At.Left, At.Right);
            part.Rect.AnchoredPosition = new(IsFromRight ? -aside : aside, y);
            part.Rect.SizeDelta = new(-start - edge, height);
        }
    }
}
