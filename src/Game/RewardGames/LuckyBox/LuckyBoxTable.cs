/*
 * Shows the three pots and plays their animations: the deal, the opening and the clearing. The
 * pots array is kept in order of place, and Deal reorders it while it builds its sequence, so
 * later calls by place find the right pot. Deal, Open and Clear return their tweens, and the
 * caller waits for these before it goes on. Reset shuts the pots before a new round. Taps are
 * reported by place through Tapped, and whether a tap counts is left to the listener.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Three pots on a wall by the sea, and all that they do.</summary>
public sealed class LuckyBoxTable : Component
{
    /// <summary>
    /// Apart also places the buy buttons of the dialog, so that each stands below its pot.
    /// </summary>
    public const float Height = 316, Apart = 264;

    /// <summary>
    /// The clover's two heights are measured in its pot: at CloverInside the body covers it, at
    /// CloverShown it is above the rim.
    /// </summary>
    private const float PotSize = 216, Standing = -26, SwapSeconds = 0.62f, CloverInside = -10, CloverShown = 118;

    private static readonly Vector2 LidAside = new(78, 52);

    /// <summary>By their places.</summary>
    private readonly Pot[] pots = [.. Enumerable.Range(0, LuckyBoxDeal.Boxes).Select(static place => new Pot(place))];

    /// <summary>With the place of the pot.</summary>
    public event Action<int>? Tapped;

    /// <summary>Fills its parent.</summary>
    public static LuckyBoxTable Build()
    {
        var table = new LuckyBoxTable();
        var view = new Vignette { Of = [SeaView.Picture], Draw = PaintView };
        return new ScreenObject("Pots")
        {
            Fill = new(0), Components = [view],
            Children = [new ScreenObject("Row") { Fill = new(0), Children = [.. table.pots.Select(static pot => pot.Root)] }],
        }.AddComponent(table);
    }

    /// <summary>
    /// By the place where the pot stands now, not where it was made.
    /// </summary>
    public RectTransform PotAt(int place) => pots[place].Root.Rect;

    public void SetTier(int tier)
    {
        var assets = LuckyBoxAssets.Of(tier);
        foreach (var pot in pots) (pot.Lid.Thing, pot.Body.Thing) = (assets.Lid, assets.BottomPart);
    }

    /// <summary>The pots grow, the clover shows itself and hides, and they change places.</summary>
    public Tween Deal(LuckyBoxDeal deal)
    {
        var line = Tweens.Sequence().For(this);
        foreach (var (place, pot) in pots.Index())
        {
            // Set at once and not in the sequence, so the pots are not seen at full size before
            // they grow.
            pot.Root.Rect.LocalScale = Vector3.Zero;
            // The starts overlap: pots 0, 1 and 2 begin at 0.1, 0.2 and 0.3 seconds, and each is
            // heard 0.1 later.
            line.Insert(0.1 + (place * 0.1), pot.Root.Rect.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
                .CallAt(0.2 + (place * 0.1), Sound("PotStands"));
        }
        // Picked before the swaps below reorder the array, since CloverStart is a place from
        // before them.
        var hider = pots[deal.CloverStart];
        line.Append(Lift(hider)).Append(RaiseClover(hider)).Interval(0.6f)
            .Append(hider.Clover.AnchorYTo(CloverInside, 0.3f).Ease(Ease.InBack)).Join(hider.Clover.ScaleTo(0, 0.3f).Ease(Ease.InBack))
            .Append(hider.Lid.Rect.AnchorTo(Vector2.Zero, 0.2f)).Join(hider.Lid.Rect.TurnTo(Vector3.Zero, 0.2f)).Call(Sound("PotLid"))
            .Interval(0.3f);
        // All swaps are laid out now, though they play later. Each takes 0.62 + 0.1 = 0.72
        // seconds, so three take 2.16.
        foreach (var (left, right) in deal.Swaps)
        {
            // The callback below runs long after the array has changed, so it needs the pots
            // themselves and not their places.
            Pot near = pots[left], far = pots[right];
            line.Call(() =>
                {
                    // Siblings are drawn in order, so the last one passes in front. It is done
                    // when the swap starts, as the next swap needs another order.
                    near.Root.Transform.SetAsLastSibling();
                    far.Root.Transform.SetAsFirstSibling();
                    GameSounds.Named("PotsSwap").Play();
                })
                .Append(Arc(near, left, right, towardsPlayer: 1)).Join(Arc(far, right, left, towardsPlayer: -1)).Interval(0.1f);
            (pots[left], pots[right]) = (far, near);
        }
        return line;
    }

    /// <summary>Coins well up in the chosen pot, and the clover shows where it was, if that is known.</summary>
    public Tween Open(int place, int? cloverPlace)
    {
        var chosen = pots[place];
        var line = Tweens.Sequence().For(this)
            .Append(chosen.Root.Rect.PunchTurn(new Vector3(0, 0, 6), 0.5f)).Append(Lift(chosen))
            .Call(() => chosen.Sparks.Emit(30)).Append(chosen.Coins.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
        // With no known clover the coins are the end of it.
        if (cloverPlace is not { } found) return line;
        // The chosen pot has its lid off already; only another pot must still be opened.
        if (found != place) line.Interval(0.3f).Append(Lift(pots[found]));
        return line.Append(RaiseClover(pots[found]));
    }

    public Tween Clear()
    {
        var line = Tweens.Sequence().For(this);
        // All are inserted at 0, so they shrink together.
        foreach (var pot in pots) line.Insert(0, pot.Root.Rect.ScaleTo(0, 0.25f).Ease(Ease.InBack));
        return line;
    }

    /// <summary>All pots stand there, shut.</summary>
    public void Reset()
    {
        // Places are left alone: each swap ends with the pots standing in the order of the array.
        foreach (var pot in pots) pot.Shut();
    }

    protected override void OnCreated()
    {
        // The place is looked up at the tap, because the pots have changed places since this
        // handler was added.
        foreach (var pot in pots) pot.Button.Clicked += () => Tapped?.Invoke(Array.IndexOf(pots, pot));
    }

    /// <summary>
    /// Returns an action, so the sound plays when the sequence gets there and not while it is
    /// built.
    /// </summary>
    private static Action Sound(string name) => () => GameSounds.Named(name).Play();

    /// <summary>
    /// Takes fractions too, for a pot on its way: 0, 1 and 2 give x = -264, 0 and 264, and 0.5
    /// gives -132.
    /// </summary>
    private static Vector2 PlaceOf(float place) => new((place - 1) * Apart, Standing);

    private static Sequence Lift(Pot pot) => Tweens.Sequence().Call(Sound("PotLid"))
        .Append(pot.Lid.Rect.AnchorTo(LidAside, 0.25f).Ease(Ease.OutBack)).Join(pot.Lid.Rect.TurnTo(new Vector3(0, 0, -24), 0.25f));

    private static Sequence RaiseClover(Pot pot) => Tweens.Sequence().Call(Sound("RewardGlitters"))
        .Append(pot.Clover.AnchorYTo(CloverShown, 0.35f).Ease(Ease.OutBack)).Join(pot.Clover.ScaleTo(1, 0.35f).Ease(Ease.OutBack));

    /// <summary>One passes in front and one behind, so that the eye can't take one for the other.</summary>
    private static Tween Arc(Pot pot, int from, int to, int towardsPlayer) => Tweens.Value(0f, 1f, SwapSeconds, share =>
    {
        // Zero at both ends and strongest halfway, so a pot starts and lands at its normal size
        // and height.
        float bulge = MathF.Sin(share * MathF.PI) * towardsPlayer;
        // Halfway the front pot is 20 lower and 1.16 times as large, the one behind 56 higher and
        // 0.84 times as large.
        pot.Root.Rect.AnchoredPosition = PlaceOf(float.Lerp(from, to, share)) - new Vector2(0, bulge * (towardsPlayer > 0 ? 20 : 56));
        pot.Root.Rect.LocalScale = new Vector3(1 + (bulge * 0.16f));
    }).Ease(Ease.InOutSine);

    private static void PaintView(SKCanvas canvas, SKSize size)
    {
        // At the table's height of 316 the wall begins at 316 - 112 = 204.
        float wall = size.Height - 112;
        SeaView.Paint(canvas, SKRect.Create(size), 200, 116);
        using var top = Shape.Rectangle(new SKRect(0, wall, size.Width, size.Height));
        canvas.Fill(top, Theme.Plaster, Theme.Well.Tint(-0.06f));
        Garden.PaintBougainvillea(canvas, size.Width - 216, -12);
        // Moves the origin for all that is painted after it, so the frieze comes last.
        canvas.Translate(0, wall);
        Frieze.Paint(canvas, size.Width);
    }

    private sealed class Pot
    {
        private static readonly Thing Heap = new(static pen => pen.Pile(21, 58, 24, 5).Pile(43, 58, 24, 6).Put(Things.Coin, 32, 36, 30));

        public Pot(int place)
        {
            var heap = new ThingGraphic { Thing = Heap, HasShadow = false };
            // Coins and Clover must exist before Root, which takes them as children. Body, Lid,
            // Button and Sparks do already, since property initialisers run before the
            // constructor's body.
            Coins = GiftboxLook.Centred("Coins", 0, 54, 104, 104, heap).Rect;
            Clover = GiftboxLook.Centred("Clover", -8, CloverInside, 104, 104, new ThingGraphic { Thing = Emblems.Clover }).Rect;
            // Later children are drawn over earlier ones: coins and clover lie behind the body and
            // so seem to rise out of the pot.
            Root = new ScreenObject($"Pot{place}")
            {
                Place = (At.Center, PlaceOf(place).X, Standing, PotSize, PotSize), Rect = { Hub = At.Bottom }, Components = [Button],
                Children =
                [
                    GiftboxLook.Centred("Shadow", 6, 12 - (PotSize / 2), 150, 20,
                        new Painted { Draw = GiftboxLook.PaintFloorShadow, Reach = 30 }),
                    Coins.SceneObject, Clover.SceneObject, GiftboxLook.Centred("Body", 0, 0, PotSize, PotSize, Body),
                    GiftboxLook.Centred("Lid", 0, 0, PotSize, PotSize, Lid), GiftboxLook.Centred("Sparks", 0, 50, 1, 1, Sparks),
                ],
            };
            Shut();
        }

        public ScreenObject Root { get; }

        public Button Button { get; } = new() { TakesFocus = false };

        public ThingGraphic Body { get; } = new() { HasShadow = false };

        public ThingGraphic Lid { get; } = new() { HasShadow = false, TakesPointer = false };

        public RectTransform Coins { get; }

        public RectTransform Clover { get; }

        public ParticleEmitter Sparks { get; } = GiftboxLook.Sparks(700);

        public void Shut()
        {
            (Lid.Rect.AnchoredPosition, Lid.Rect.LocalRotation) = (Vector2.Zero, Quaternion.Identity);
            // Only the height is set; the clover keeps its small shift to the left.
            Clover.AnchoredPosition = Clover.AnchoredPosition with { Y = CloverInside };
            (Root.Rect.LocalScale, Coins.LocalScale, Clover.LocalScale) = (Vector3.One, Vector3.Zero, Vector3.Zero);
        }
    }
}
