using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A sum in a line: a small coin, or another thing, and the number beside it.</summary>
public sealed class Price : Component, ILayoutSource
{
    private const float UsualGap = 6, CloseGap = 3, Narrow = 72;

    private readonly ThingGraphic thing = new() { HasShadow = false, TakesPointer = false };
    private readonly Label amount = new()
    {
        Style = Theme.Round(18),
        Wrap = false,
        BestFit = true,
        SmallestSize = Theme.SmallestLetters,
        TakesPointer = false,
    };
    private readonly ScreenObject thingPlace, amountPlace, content;

    public Price()
    {
        thingPlace = new ScreenObject("Thing") { Components = [thing] };
        amountPlace = new ScreenObject("Amount") { Components = [amount] };
        content = new ScreenObject("Content") { Fill = new(0), Children = [thingPlace, amountPlace] };
    }

    public Thing Thing { get => thing.Thing; set => thing.Thing = value; }

    public string Amount
    {
        get => amount.Text;
        set
        {
            if (amount.Text == value) return;
            amount.Text = value;
            if (content.Parent is null) return;
            Arrange();
            Layouts.Changed(Rect);
        }
    }

    public TextStyle Style { get => amount.Style; set => amount.Style = value; }

    /// <summary>Stands in the middle of its rectangle instead of at its beginning.</summary>
    public bool IsCentred { get; init; }

    public Vector2 PreferredSize => new(ThingSize + UsualGap + amount.PreferredSize.X, 30);

    private float Gap => Rect.Width < Narrow ? CloseGap : UsualGap;

    private float ThingSize => Style.Size * 1.15f;

    protected override void OnCreated()
    {
        this.Hang(content);
        Rect.Reshaped += Arrange;
        Arrange();
    }

    private void Arrange()
    {
        float width = MathF.Min(amount.PreferredSize.X, Rect.Width - ThingSize - Gap), all = ThingSize + Gap + width;
        float start = IsCentred ? (Rect.Width - all) / 2 : 0;
        // A number that had to shrink stays beside its thing.
        amount.Alignment = Reading.IsFromRight ? At.Right : At.Left;
        Put(thingPlace, start, ThingSize, ThingSize);
        Put(amountPlace, start + ThingSize + Gap, width, Rect.Height);
    }

    private static void Put(ScreenObject part, float start, float width, float height) =>
        part.Rect.Place(Reading.IsFromRight ? At.Right : At.Left, Reading.IsFromRight ? -start : start, 0, width, height);
}
