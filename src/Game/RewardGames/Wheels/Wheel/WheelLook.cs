/*
 * Builds the picture of one prize wheel and moves it through its life. The constructor makes the
 * parts, Build hangs them into a screen together with the wheel's controller, and the Animator
 * runs the named states: FadeIn leads to Idle, Warmup clears the card away, Win or WinJackpot
 * lasts as long as turn and coins need, FadeOut ends it. PutPlate places the plate from isTall,
 * HasBarAbove, the screen's size and wayToMiddle, so whatever changes one of these calls it. Spin
 * must come before ShowReward, as it sets the turnTime that ShowReward reads.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// A plate with its pointer, and beside it a card with words and buttons; in a tall window the card lies below. For the spin the card makes
/// way, and the prize is held up before the plate.
/// </summary>
public sealed class WheelLook
{
    public const string FadeIn = nameof(FadeIn), Idle = nameof(Idle), Warmup = nameof(Warmup), Win = nameof(Win),
        WinJackpot = nameof(WinJackpot), FadeOut = nameof(FadeOut);

    /// <summary>For what the dialog puts above and below the card.</summary>
    public const float CardWidth = 420, CardHeight = 396;

    /// <summary>The card in a tall window, from the lower edge.</summary>
    public const float TallCardBottom = 68, TallCardHeight = 206;

    private const string Zoom = nameof(Zoom), Still = nameof(Still);
    private const float Diameter = 560, Flight = 1.6f;

    /// <summary>With rays, pointer and ornaments; in a tall window it may reach a little beyond the screen's upper edge.</summary>
    private const float PlateWidth = 660, PlateHeight = 590, TallAbove = 42, TallBar = 50;

    /// <summary>Of a plate that turns in the middle of a tall window, and still grows a little.</summary>
    private const float TallTurning = 0.86f;

    /// <summary>The plate stands where one begins to read.</summary>
    private readonly float plateX = -250 * Onwards;
    /// <summary>
    /// The whole starts unseen until Arrive or WindUp fades it in; cardGroup lets the card fade
    /// alone while the plate stays.
    /// </summary>
    private readonly GroupAlpha whole = new() { Alpha = 0 }, cardGroup = new();
    private readonly Label rewardTitle = Writing.Line("", Theme.Round(26, Theme.InkSoft), At.Center);
    private readonly Price rewardText = new() { Style = Theme.Round(52), IsCentred = true };
    private readonly ScreenObject ground, stand, card, plaque, petals, fireworks = FireworksLook.Build();
    private readonly JackpotStele jackpot = new();
    private readonly ScreenObject? seal;
    private readonly Painted winner = new() { Alpha = 0, Reach = 20 };
    private readonly ParticleEmitter sparks = GiftboxLook.Sparks(700);
    /// <summary>
    /// turnTime is the seconds from a spin's start to its end, or 0 for a win without a turn.
    /// wayToMiddle runs from 0, the plate's place at the card, to 1, the middle.
    /// </summary>
    private float turnTime, wayToMiddle;
    private bool isTall;

    /// <param name="cardParts">They place themselves on the card.</param>
    /// <param name="sealText">Stands on a seal at the plate's edge.</param>
    public WheelLook(Plate plate, ScreenObject[] cardParts, Label? sealText = null)
    {
        var face = new ThingGraphic { HasShadow = false };
        var rotating = new ScreenObject("Plate") { Fill = new(0), Components = [face] };
        var pointer = new ScreenObject("Pointer")
        {
            Place = (At.Right, 50, 0, 112, 112), Components = [new ThingGraphic { Thing = Plates.Pointer }],
        };
        // The flick turns the pointer about this point near its right end, so its left end makes
        // the wide swing.
        pointer.Rect.Hub = new Vector2(0.85f, 0.5f);
        // The number of fields is unknown until prizes arrive. ShowFields then sets both the face
        // and the painter of the winning field from the same count, so that the highlight is as
        // wide as a slot.
        Spinner = new WheelSpinner
        {
            RotatingWheel = rotating.Rect, Pointer = pointer.Rect, PrizeItemTemplate = Slot,
            ShowFields = count => (face.Thing, winner.Draw) = (plate.Face(count), (canvas, size) => Plate.PaintWinner(canvas, size, count)),
        };
        seal = sealText is null ? null : Seal(sealText);
        stand = new ScreenObject("Stand")
        {
            Place = (At.Center, plateX, 0, Diameter, Diameter),
            Components = [Spinner],
            Children =
            [
                new ScreenObject("Halo") { Fill = new(0), Components = [new Painted { Draw = plate.PaintHalo, Reach = 60 }] },
                rotating,
                new ScreenObject("Noon") { Fill = new(0), Components = [new Painted { Draw = Plate.PaintNoon }] },
                new ScreenObject("Winner") { Fill = new(0), Components = [winner] },
                new ScreenObject("Hub") { Place = (At.Center, 0, 0, 84, 84), Components = [new ThingGraphic { Thing = plate.Emblem }] },
                .. Ornaments(plate.Splendour),
                pointer,
                new ScreenObject("Sparks") { Place = (At.Center, 170, 0, 1, 1), Components = [sparks] },
                .. seal is null ? [] : new[] { seal },
            ],
        };
        card = new ScreenObject("Card")
        {
            Place = (At.Center, CardX, 0, CardWidth, CardHeight),
            Components = [cardGroup, new Panel { Radius = Theme.DialogRadius }],
            Children = cardParts,
        }.InTallDialog(static place => place.Place(At.Bottom, 0, TallCardBottom, TallSheet.Width, TallCardHeight));
        // The scale that fits the window sits on ground, the scale of arrival and zoom on stand.
        // With both on one object, PutPlate would overwrite a running tween.
        ground = new ScreenObject("Ground") { Fill = new(0), Rect = { Hub = At.Center }, Children = [stand] };
        plaque = new ScreenObject("Reward")
        {
            Active = false,
            Place = (At.Center, 0, -196, 440, 144),
            Components = [new Panel { Radius = Theme.DialogRadius }],
            Children =
            [
                // The coins rise from here, and cross no words.
                new ScreenObject("Sum") { Place = (At.Top, 0, -18, 410, 64), Components = [rewardText] },
                new ScreenObject("Title") { Place = (At.Bottom, 0, 20, 400, 36), Components = [rewardTitle] },
            ],
        };
        petals = new ScreenObject("Petals") { Active = false, Fill = new(-120, -60), Components = [new Petals()] };
        // These are scaled or turned, and with a hub elsewhere than the middle they would swing
        // aside.
        foreach (var part in (ScreenObject[])[stand, rotating, plaque]) part.Rect.Hub = At.Center;
        Animator = new Animator { States = States() };
    }

    /// <summary>The card's middle.</summary>
    public static float CardX => 340 * Onwards;

    /// <summary>1 to the right, -1 to the left: the way one reads.</summary>
    public static int Onwards => Reading.IsFromRight ? -1 : 1;

    /// <summary>A tall window's plate leaves room for it.</summary>
    public bool HasBarAbove
    {
        get;
        // Moves the plate at once, since PutPlate takes TallBar off the room while this is set.
        set
        {
            field = value;
            PutPlate();
        }
    }

    public WheelSpinner Spinner { get; }

    public Animator Animator { get; }

    /// <summary>
    /// While the stele is on show the coins start from it, otherwise from the plaque's sum. Ask for
    /// it after ShowReward, which decides between the two.
    /// </summary>
    public RectTransform CoinParticlesSource => jackpot.Place.Active ? jackpot.Source : rewardText.Rect;

    /// <summary>It is switched off, until its prizes are loaded.</summary>
    public ScreenObject Build(string name, GenericRewardWheel wheel)
    {
        // Call this once, since the screen takes the very parts that the constructor made.
        var screen = new ScreenObject(name)
        {
            Active = false,
            Fill = new(0),
            Components =
            [
                whole, Animator, wheel,
                new TallDialog(tall =>
                {
                    isTall = tall;
                    PutPlate();
                }),
            ],
            Children = [card, ground, plaque, jackpot.Shade, petals, fireworks, jackpot.Place],
        };
        // In a tall window the plate's height and scale depend on the screen's size, so a resize
        // must place it anew.
        screen.Rect.Reshaped += PutPlate;
        return screen;
    }

    public void Spin(bool isJackpot, bool turns)
    {
        // Set before Play, since the states of a win read it for their length: with a turn it is
        // 6.5 + 0.25 = 6.75 seconds, the time after which the spinner reports its end.
        turnTime = turns ? WheelSpinner.RotationTime + WheelSpinner.RestTime : 0;
        // Zoom lies on layer 1 and so runs beside the win on layer 0. It names no next state, so
        // the plate is left at 1.08.
        Animator.Play(Zoom);
        Animator.Play(isJackpot ? WinJackpot : Win);
    }

    public void ShowReward(long coins, bool isJackpot)
    {
        (plaque.Active, petals.Active, fireworks.Active) = (!isJackpot, isJackpot, isJackpot);
        // Without a turn no field has come to rest under the pointer, so the blink and the sparks
        // are left out.
        if (turnTime > 0)
        {
            winner.FadeTo(1, 0.3f).Ease(Ease.InOutSine).BackAndForth();
            sparks.Emit(26);
        }
        WheelSounds.Play(isJackpot ? WheelSounds.Countdown : WheelSounds.Prize);
        if (isJackpot)
        {
            // The stele is given the sum itself, so the plaque, switched off above, needs no text.
            jackpot.Show(coins);
            return;
        }
        (rewardTitle.Text, rewardText.Amount) = (LocText.SPIN_WON, GameUtil.FormatWithCommas(coins));
        // Made small first, so that it springs up again if a reward is shown a second time.
        plaque.Transform.LocalScale = new Vector3(0.3f);
        plaque.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }

    /// <summary>Lies along the radius that points to the right; the spinner turns it to its place.</summary>
    private static ScreenObject Slot()
    {
        var letters = Theme.Round(30, SKColors.White) with { Shadow = new TextShadow(Theme.Shadow.Alpha(0.55f), 1.5f, 1.5f) };
        Label coins = Writing.Line("", letters, At.Right), points = StallLook.SlipWords();
        coins.Markup = true;
        var slip = StallLook.Slip("Points", points, Theme.Bloom).Placed(At.Center, 254, 0, 48, 30);
        var mystery = new ScreenObject("Mystery")
        {
            Place = (At.Center, 178, 0, 64, 64),
            Components =
            [
                Writing.Line("?", letters with { Size = 52 }, At.Center),
                new PulseScale { Interval = 2, Amplitude = 1.4f, DoublePulse = true, PlayOnAwake = true },
            ],
        };
        mystery.Rect.Hub = At.Center;
        // A quarter turn sets the question mark across the radius, while the sum is written along
        // it. The hub in the middle keeps the turn and the pulse on the spot.
        mystery.Transform.LocalEulerAngles = new Vector3(0, 0, -90);
        // The slot has no size and sits at the plate's centre, so turning it swings its children
        // around the plate: the sum at 148 from the centre, the slip at 254.
        var slot = new ScreenObject("Slot")
        {
            Place = (At.Center, 0, 0, 0, 0),
            Components =
                [new WheelPrizeItem { CoinsText = coins, SpinomaniaPointsText = points, SpinomaniaPointsRoot = slip, Mystery = mystery }],
            Children = [new ScreenObject("Coins") { Place = (At.Center, 148, 0, 124, 44), Components = [coins] }, mystery, slip],
        };
        return slot;
    }

    private static ScreenObject Seal(Label text)
    {
        var seal = new ScreenObject("Multiplier")
        {
            Place = (At.TopLeft, -14, 6, 150, 150),
            Components = [new ThingGraphic { Thing = Plates.Seal }],
            Children = [new ScreenObject("Times") { Place = (At.Center, 0, 0, 112, 44), Components = [text] }],
        };
        // Arrive and WindUp scale the seal, which thus grows and shrinks about its own middle.
        seal.Rect.Hub = At.Center;
        seal.Transform.LocalEulerAngles = new Vector3(0, 0, 10);
        return seal;
    }

    /// <summary>The richer the plate, the more is astir around it: coins first, then bolts, then sparks.</summary>
    private static IEnumerable<ScreenObject> Ornaments(int splendour)
    {
        (float X, float Y, float Size)[] coins = [(-246, -232, 78), (-288, -168, 52), (236, -246, 62), (-188, -282, 46), (252, 228, 48)];
        // The splendour serves as a count: 3 gives three coins and nothing more, 4 a fourth coin
        // and the sparks, 5 a fifth coin and one bolt, 6 the second bolt. Beyond five, Take finds
        // no more coins, and for 0 it yields none.
        foreach (var (x, y, size) in coins.Take(splendour)) yield return Shaking(Things.Coin, x, y, size, strength: 3, jolts: 30);
        if (splendour >= 5) yield return Shaking(Plates.Bolt, 288, -176, 84, strength: 2, jolts: 50);
        if (splendour >= 6) yield return Shaking(Plates.Bolt, -302, 104, 56, strength: 1, jolts: 50);
        if (splendour < 4) yield break;
        // Six steps of 1.05 radians, about 60 degrees, make nearly a full circle. They are
        // gathered in an array so that the effect and the children share the same objects; a lazy
        // query would make new ones on a second pass.
        SceneObject[] sparks =
        [
            .. Enumerable.Range(0, 6).Select(static i => MathF.SinCos(0.5f + (i * 1.05f))).Select(static at => new ScreenObject("Spark")
            {
                Place = (At.Center, at.Cos * 254, at.Sin * 254, 72, 72),
                Components = [new ThingGraphic { Thing = Plates.Spark, HasShadow = false }],
            }),
        ];
        yield return new ScreenObject("Sparks") { Fill = new(0), Components = [new LightningEffect(sparks)], Children = sparks };
    }

    private static ScreenObject Shaking(Thing thing, float x, float y, float size, float strength, int jolts)
    {
        var ornament = new ScreenObject("Ornament")
        {
            Place = (At.Center, x, y, size, size), Components = [new ThingGraphic { Thing = thing }],
        };
        // The motion needs the finished ornament, so the Animator is added afterwards. The shake
        // does not fade, or the loop would show a lull before it starts again.
        var shake = new AnimationState("Shake")
        {
            Loops = true,
            Play = motion => motion.Append(ornament.Transform.ShakePosition(new Vector3(strength, strength, 0), 10, jolts, fades: false)),
        };
        ornament.AddComponent(new Animator { States = [shake] });
        return ornament;
    }

    // A wheel is replaced when its win is left, so a win lasts until the last coin has landed.
    private AnimationState[] States() =>
    [
        new(Still),
        new(FadeIn) { Then = Idle, Play = Arrive },
        new(Idle),
        new(Warmup) { Then = Still, Play = WindUp },
        new(Win) { Then = Still, Play = motion => motion.Interval(turnTime + GenericRewardWheel.SecondFlightDelay + Flight) },
        new(WinJackpot) { Then = Still, Play = motion => motion.Interval(turnTime + GenericRewardWheel.JackpotFlyingDelay + Flight) },
        new(FadeOut) { Then = Still, Play = Leave },
        new("Rest") { Layer = 1 },
        new(Zoom) { Layer = 1, Play = motion => motion.Append(stand.Transform.ScaleTo(1.08f, WheelSpinner.RotationTime)) },
    ];

    private void Arrive(Sequence motion)
    {
        WheelSounds.Play(WheelSounds.Intro);
        stand.Transform.LocalScale = new Vector3(0.8f);
        motion.Append(whole.FadeTo(1, 0.25f)).Join(stand.Transform.ScaleTo(1, 0.45f).Ease(Ease.OutBack));
        if (seal is null) return;
        // Hidden at once, since its own tween begins at 0.25 seconds, when the fade is done;
        // otherwise it would stand there at full size until then.
        seal.Transform.LocalScale = Vector3.Zero;
        motion.CallAt(0.25, static () => WheelSounds.Play(WheelSounds.MultiplierFadeIn))
            .Insert(0.25, seal.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
    }

    /// <summary>Between its place at the card and the middle, which it takes for the spin.</summary>
    private void PutPlate()
    {
        // In a wide window the stand itself slides from plateX to 0 and ground keeps still; in a
        // tall one the stand is centred and ground does the moving.
        stand.Rect.AnchoredPosition = new Vector2(isTall ? 0 : float.Lerp(plateX, 0, wayToMiddle), 0);
        var (place, scale) = (Vector2.Zero, 1f);
        if (isTall)
        {
            // The parent exists only after Build. isTall cannot be true sooner, as the TallDialog
            // made there is what sets it.
            var screen = ((RectTransform)ground.Rect.Parent!).Size;
            const float below = TallCardBottom + TallCardHeight;
            float room = screen.Y - below + TallAbove - (HasBarAbove ? TallBar : 0);
            // The middle of the room above the card, measured from the screen's middle. On a
            // screen 1000 high without a bar, below is 274 and room 1000 - 274 + 42 = 768, so the
            // plate stands 274 - 116 = 158 above the middle. A bar takes 50 off the room and
            // lowers the plate by 25.
            place = new Vector2(0, float.Lerp(below + ((room - screen.Y) / 2), 0, wayToMiddle));
            // The smaller ratio fits the plate in both directions: 768 / 590 is 1.30, but a screen
            // 600 wide allows just 600 / 660, about 0.91. On the way to the middle this goes over
            // to 0.86.
            scale = float.Lerp(MathF.Min(room / PlateHeight, screen.X / PlateWidth), TallTurning, wayToMiddle);
        }
        (ground.Rect.AnchoredPosition, ground.Transform.LocalScale) = (place, new Vector3(scale));
    }

    /// <summary>It may cut the arrival short, and then finishes it.</summary>
    private void WindUp(Sequence motion)
    {
        WheelSounds.Play(WheelSounds.RightPanelSlideOut);
        WheelSounds.Play(WheelSounds.ChargeUp);
        // The buttons on the fading card must not be hit. Nothing here turns this on again, so the
        // card is done with for this wheel.
        cardGroup.BlocksPointer = false;
        // The turn back to -8 degrees is the longest part and gives the state its 0.8 seconds. The
        // whole and the stand are led to 1 in case the arrival was cut short; after a full arrival
        // those two tweens change nothing.
        motion.Append(Tweens.Value(0f, 1f, 0.6f, MovePlate).Ease(Ease.InOutCubic))
            .Join(whole.FadeTo(1, 0.2f)).Join(stand.Transform.ScaleTo(1, 0.3f))
            .Join(card.Rect.AnchorXTo(card.Rect.AnchoredPosition.X + (120 * Onwards), 0.3f).Ease(Ease.InQuad)).Join(cardGroup.FadeTo(0, 0.3f))
            .Join(Spinner.RotatingWheel.TurnTo(new Vector3(0, 0, -8), 0.8f).Ease(Ease.InOutSine));
        if (seal is not null) motion.Insert(0, seal.Transform.ScaleTo(0, 0.25f));

        // The tween drives a share of the way and not a position, so a window that changes shape
        // meanwhile still gets the plate where it belongs.
        void MovePlate(float way)
        {
            wayToMiddle = way;
            PutPlate();
        }
    }

    private void Leave(Sequence motion)
    {
        WheelSounds.Play(WheelSounds.FadeOut);
        // Clicks pass through from the first moment, and need not wait for the fade to end.
        whole.BlocksPointer = false;
        motion.Append(whole.FadeTo(0, 0.25f));
    }
}
