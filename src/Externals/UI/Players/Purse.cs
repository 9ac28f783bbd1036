using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// How much a player has of a currency. New sums are counted up or down; a button for more can stand at its end. 48 high.
/// </summary>
public sealed class Purse : Component, ILayoutSource, IPointerClick
{
    private const float Height = 48, ThingSize = 38;

    private readonly ThingGraphic thing = new();
    private readonly Label sum = new()
    {
        Text = "0",
        Style = Theme.Number,
        Alignment = At.Center,
        Wrap = false,
        BestFit = true,
        SmallestSize = Theme.SmallestLetters,
    };
    private readonly ScreenObject content, thingPlace, sumPlace, morePlace;
    private Tween? counting;
    private long shown;

    public Purse()
    {
        More = new GlazedButton { Kind = ButtonKind.Sea, Sign = Signs.Plus };
        thingPlace = new ScreenObject("Thing")
        {
            Place = (At.Left, 5, 0, ThingSize, ThingSize), Rect = { Hub = At.Center }, Components = [thing],
        };
        sumPlace = new ScreenObject("Sum") { Components = [sum] };
        morePlace = new ScreenObject("More") { Place = (At.Right, -6, 1, 36, 34), Components = [More], Children = [FingerRoom.Around(36, 34)] };
        content = new ScreenObject("Content") { Fill = new(0), Children = [thingPlace, sumPlace, morePlace] };
    }

    public Thing Thing { get => thing.Thing; set => thing.Thing = value; }

    public RectTransform ThingPlace => thingPlace.Rect;

    public Label Sum => sum;

    /// <summary>Opens the way to more; switched off where there is none.</summary>
    public GlazedButton More { get; }

    public bool HasMore
    {
        get => morePlace.Active;
        set
        {
            morePlace.Active = value;
            if (content.Parent is not null) PlaceSum(Reading.IsFromRight);
        }
    }

    /// <summary>How sums are written, as long as there is room; one that is too long is shortened, and never cut.</summary>
    public Func<long, string> Format { get; set; } = static sum => sum.ToString("N0");

    /// <summary>Shows a sum at once.</summary>
    public long Amount
    {
        get => shown;
        set
        {
            counting?.Kill();
            Show(value);
        }
    }

    public Vector2 PreferredSize => new(ThingSize + 10 + sum.PreferredSize.X + 24 + (HasMore ? 44 : 0), Height);

    /// <summary>Counts from the sum that is shown to a new one.</summary>
    public void CountTo(long amount)
    {
        counting?.Kill();
        long from = shown;
        counting = Tweens.Value(0f, 1f, Theme.Count, part => Show(from + (long)((amount - from) * (double)part)))
            .For(this).OnComplete(() => Show(amount)).Finally(() => counting = null);
    }

    /// <summary>The whole counter leads where its small button does.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (HasMore) More.OnPointerClick(e);
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(new Panel { Radius = Height / 2 });
        PlaceSum(isMirrored: false);
        this.Hang(content);
        Reading.Arrange(content);
        sumPlace.Rect.Reshaped += Write;
        Write();
    }

    private void PlaceSum(bool isMirrored)
    {
        float start = ThingSize + 10, end = HasMore ? 49 : 16;
        sumPlace.Rect.Stretch(isMirrored ? end : start, 0, isMirrored ? start : end, 0);
    }

    private void Show(long amount)
    {
        shown = amount;
        Write();
    }

    private void Write()
    {
        sum.Text = Format(shown);
        float smallest = sum.PreferredWidth * Theme.SmallestLetters / sum.Style.Size;
        if (content.Parent is not null && smallest > sumPlace.Rect.Width) sum.Text = CoinFormats.ShortRoundingDown(shown);
    }
}
