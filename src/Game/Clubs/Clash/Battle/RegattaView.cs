using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The open sea off the lighthouse. Boats are put on it.</summary>
public sealed class RegattaSea : Graphic
{
    private const float UsualHorizon = 0.46f;

    /// <summary>How far down it is, as a part of the height: lower where a board hangs in the sky.</summary>
    public float Horizon { get; init; } = UsualHorizon;

    protected override object? Likeness => Horizon;

    public static void PaintSea(SKCanvas canvas, SKSize size, float horizonAt = UsualHorizon)
    {
        var (width, height, horizon) = (size.Width, size.Height, size.Height * horizonAt);
        using var frame = Shape.Round(SKRect.Create(size), MathF.Min(Theme.PanelRadius, height / 5));
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        using (var sky = Shape.Rectangle(new(0, 0, width, horizon))) canvas.Fill(sky, Paints.Sky, Paints.Ice.Tint(0.5f));
        foreach (var (x, y) in new[] { (0.14f, 0.3f), (0.7f, 0.22f) })
            Emblems.Cloud.PaintShape(canvas, width * x, horizon * (y + 0.14f), 44, SKColors.White.Alpha(0.8f));
        using (var isle = Shape.Oval(Shape.Box(-40, horizon - 12, 190, 34))) canvas.Fill(isle, Theme.Aegean.Tint(0.62f));
        using (var cape = Shape.Oval(Shape.Box(width - 130, horizon - 14, 220, 40))) canvas.Fill(cape, Theme.Leaf.Tint(0.3f));
        Emblems.Lighthouse.Paint(canvas, width - 46, horizon - 32, 46, shadow: false);
        using (var sea = Shape.Rectangle(new(0, horizon, width, height)))
            canvas.Fill(sea, Theme.Aegean.Mix(Theme.Sea, 0.45f), Theme.Sea.Tint(0.25f));
        for (int i = 0; i * 9000 < width * height; i++)
        {
            using var wave = Shape.Svg("M0 0q5 -5 10 0t10 0t10 0");
            using var placed = wave.Moved(i * 149 % width, horizon + 10 + (i * 37 % (height - horizon - 14)));
            canvas.Line(placed, 1.6f, SKColors.White.Alpha(0.4f));
        }
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.3f));
    }

    protected override void Paint(SKCanvas canvas, SKSize size) => PaintSea(canvas, size, Horizon);
}

/// <summary>A battle as a race of two boats: the lead is the water between them. Both sail towards the lighthouse.</summary>
public sealed class RegattaView : Component
{
    /// <summary>The boats' sizes as parts of the height. The rival's is farther off.</summary>
    private const float OwnSize = 0.57f, RivalSize = 0.46f;

    /// <summary>Seconds in which a boat makes up most of its way.</summary>
    private const float Glide = 0.5f;

    private readonly ClubEmblemImage ownEmblem = new(), rivalEmblem = new();
    private ScreenObject own = null!, rival = null!;
    private float share = 0.5f, shownShare = 0.5f, shownWidth;

    /// <summary>Fills its parent, which is about this high.</summary>
    /// <param name="isUnderBoard">A board hangs in the sky.</param>
    public ScreenObject Build(float height, bool isUnderBoard)
    {
        float room = isUnderBoard ? height : height * 1.4f;
        own = Boat(ClashThings.OwnPlainBoat, ownEmblem, room * OwnSize, height * 0.02f, rocks: 1.9f);
        rival = Boat(ClashThings.RivalPlainBoat, rivalEmblem, room * RivalSize, height * 0.13f, rocks: 2.3f);
        return new ScreenObject("Regatta")
        {
            Fill = new(0), Components = [new RegattaSea { Horizon = isUnderBoard ? 0.6f : 0.5f }, this, new FixedOrder()],
            Children = [rival, own],
        };
    }

    /// <summary>Puts the clubs' pennants on the sails.</summary>
    public void Hoist(long ownEmblemData, long rivalEmblemData)
    {
        ownEmblem.Set(ownEmblemData);
        rivalEmblem.Set(rivalEmblemData);
    }

    /// <summary>The boats sail there from where they are.</summary>
    /// <param name="share">The own club's, from 0 for a knockout against it to 1 for its own.</param>
    public void Show(float share) => this.share = share;

    protected override void OnUpdated()
    {
        if (shownShare == share && shownWidth == Rect.Width) return;
        shownWidth = Rect.Width;
        shownShare = MathF.Abs(share - shownShare) < 0.0005f
            ? share
            : float.Lerp(share, shownShare, MathF.Exp(-3 * World.Time.Delta / Glide));
        float half = own.Rect.Width / 2, free = (shownWidth / 2) - half, lead = (2 * shownShare) - 1;
        // Level boats lie side by side, or one would hide the other. A single point already puts the own boat ahead.
        float apart = half * float.Lerp(-0.95f, 1, Math.Clamp(lead * 100, 0, 1));
        Put(own, apart + (lead * (free - half)));
        Put(rival, -apart - (lead * (free - half)));

        static void Put(ScreenObject boat, float x) => boat.Rect.AnchoredPosition = boat.Rect.AnchoredPosition with { X = x };
    }

    /// <param name="boat">With an empty sail.</param>
    /// <param name="emblem">Is hoisted there.</param>
    /// <param name="size">Of the whole.</param>
    /// <param name="above">The lower edge of its parent.</param>
    /// <param name="rocks">Seconds from one side to upright.</param>
    public static ScreenObject Boat(Thing boat, ClubEmblemImage emblem, float size, float above, float rocks) => new("Boat")
    {
        Place = (At.Bottom, 0, above, size, size),
        Children =
        [
            new ScreenObject("Hull")
            {
                Fill = new(0), Rect = { Hub = At.Bottom },
                Components =
                [
                    new ThingGraphic { Thing = boat }, new AnimRotateZ { Rotation = 1.6f, AnimTime = rocks, Easing = Ease.InOutSine },
                ],
                Children =
                [
                    new ScreenObject("Emblem")
                    {
                        Place = (At.Center, size * 0.17f, size * 0.05f, size * 0.32f, size * 0.32f), Components = [emblem],
                    },
                ],
            },
        ],
    };
}
