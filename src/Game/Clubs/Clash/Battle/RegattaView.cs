using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The sea that is seen from the terrace, off the lighthouse. Boats are put on it.</summary>
public sealed class RegattaSea : GrownGraphic
{
    private const float UsualHorizon = 0.46f;

    /// <summary>How far down it is, as a part of the height: lower where a board hangs in the sky.</summary>
    public float Horizon { get; init; } = UsualHorizon;

    protected override IReadOnlyList<IPrepared> Materials => [SeaView.Picture];

    protected override object? Likeness => (Horizon, SeaView.Picture.IsReady);

    /// <summary>For pictures that are painted as a whole, and framed by whoever shows them.</summary>
    public static void PaintSea(SKCanvas canvas, SKSize size, float horizonAt = UsualHorizon)
    {
        const float cape = 200;
        var (width, horizon) = (size.Width, size.Height * horizonAt);
        SeaView.Paint(canvas, SKRect.Create(size), 60, horizon, MathF.Max(0.9f, width / 1180));
        using var place = canvas.At(width - cape, horizon - Landscape.Horizon);
        canvas.Mirrored(Landscape.Horizon + 4, static shore =>
        {
            shore.Land("M40 137 Q80 122 118 121 Q150 108 226 118 V137 Z", Theme.Leaf.Tint(0.25f), Paints.Sand);
            shore.House(104, 125, 22, 16, Landmarks.Whitewash, Landmarks.DomeBlue, Theme.Terracotta);
            shore.Lighthouse(142, 119, 46);
        });
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), MathF.Min(Theme.PanelRadius, size.Height / 5));
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        PaintSea(canvas, size, Horizon);
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.3f));
    }
}

/// <summary>A battle as a race of two boats: the lead is the water between them. Both sail towards the lighthouse.</summary>
public sealed class RegattaView : Component
{
    /// <summary>The boats' sizes as parts of the height. The rival's is farther off.</summary>
    private const float OwnSize = 0.54f, RivalSize = 0.44f;

    /// <summary>How far above the lower edge they float, as parts of the height.</summary>
    private const float OwnAbove = 0.07f, RivalAbove = 0.18f;

    /// <summary>Seconds in which a boat makes up most of its way.</summary>
    private const float Glide = 0.5f;

    /// <summary>How much of a boat's picture lies below its waterline.</summary>
    private const float Draught = 0.08f;

    /// <summary>Of the height, where the boats have no room.</summary>
    private const float UnderBoard = 60;

    private readonly ClubEmblemImage ownEmblem = new(), rivalEmblem = new();
    private ScreenObject own = null!, rival = null!;
    private float share = 0.5f, shownShare = 0.5f, usualRoom, sky;
    private Vector2 shownSize;

    /// <summary>Fills its parent, which is usually this high. The boats grow and shrink with it.</summary>
    /// <param name="isUnderBoard">A board hangs in the sky.</param>
    public ScreenObject Build(float height, bool isUnderBoard)
    {
        sky = isUnderBoard ? UnderBoard : 0;
        usualRoom = height - sky;
        float room = isUnderBoard ? height : height * 1.4f;
        own = Boat(ClashThings.OwnPlainBoat, ownEmblem, room * OwnSize, height * OwnAbove, rocks: 1.9f);
        rival = Boat(ClashThings.RivalPlainBoat, rivalEmblem, room * RivalSize, height * RivalAbove, rocks: 2.3f);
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
        if (shownShare == share && shownSize == Rect.Size) return;
        shownSize = Rect.Size;
        shownShare = MathF.Abs(share - shownShare) < 0.0005f
            ? share
            : float.Lerp(share, shownShare, MathF.Exp(-3 * World.Time.Delta / Glide));
        float scale = (shownSize.Y - sky) / usualRoom;
        float half = own.Rect.Width * scale / 2, free = (shownSize.X / 2) - half, lead = (2 * shownShare) - 1;
        // Level boats lie side by side, or one would hide the other. A single point already puts the own boat ahead.
        float apart = half * float.Lerp(-0.95f, 1, Math.Clamp(lead * 100, 0, 1));
        Put(own, apart + (lead * (free - half)), OwnAbove);
        Put(rival, -apart - (lead * (free - half)), RivalAbove);

        void Put(ScreenObject boat, float x, float above) =>
            (boat.Rect.AnchoredPosition, boat.Rect.LocalScale) = (new(x, above * (usualRoom + sky) * scale), new(scale));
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
            new ScreenObject("Reflection")
            {
                Place = (At.Bottom, 0, -above, size, above + (size * Draught)),
                Components = [new Painted { Draw = (canvas, room) => PaintReflection(canvas, room, boat), TakesPointer = false }],
            },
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

    /// <summary>The boat upside down, flat and faint, as far as there is water before it.</summary>
    private static void PaintReflection(SKCanvas canvas, SKSize size, Thing boat)
    {
        using var blur = SKImageFilter.CreateBlur(2, 0.8f);
        using var faint = new SKPaint { Color = SKColors.White.Alpha(0.34f), ImageFilter = blur };
        using var water = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(SKRect.Create(size));
        canvas.SaveLayer(faint);
        canvas.Scale(1, -0.5f);
        boat.Paint(canvas, size.Width / 2, -size.Width * (0.5f - Draught), size.Width, shadow: false);
        canvas.Restore();
    }
}
