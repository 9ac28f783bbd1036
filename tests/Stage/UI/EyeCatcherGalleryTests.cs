/*
 * Sets moving and touch-answering components side by side on a bare stage and saves a contact
 * sheet for each of the two tests. The helpers build one cell each. Where a motion needs a
 * trigger, its component is made in the test or handed out through an out parameter, so that the
 * test can start it once the stage exists. Apart from saving the sheet, each test asserts only
 * that stage.Errors is empty, so the look has to be judged by eye.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

/// <summary>Small motions that draw the eye, and things that answer the hand.</summary>
public sealed class EyeCatcherGalleryTests
{
    private static readonly Thing[] Wares = [Things.Boat, Things.Lemon, Things.Star];

    [Fact]
    public void What_moves_by_itself()
    {
        // These are held in variables because they do nothing for the sheet until they are
        // triggered below, after the stage has been made.
        var (shake, light, player) = (new CameraShake(), new OnOffFadableCanvasGroup(), new SimpleAnimationController());
        var (hue, parts) = (new HueSaturationShiftMaterialAnimatable(), Parts(out var flow));
        var picture = new ScreenObject("Picture") { Fill = new(20), Components = [Amphora()] };
        // The picture is both the target here and a child of the same cell further down; a
        // different object in either place would leave the button enlarging something that is not
        // on screen.
        var small = new ImagePreviewButton { TargetImage = picture.Rect, EnlargedScale = 2 };
        using var stage = BareScreen.With(Cells.Small(
            Cells.Shown(new PulseColor { Duration = 0.4f, Color2 = Theme.Sea }, new Image { Picture = Things.Coin.ToPicture() }),
            Blinking(), FlipBook(), Lanterns(), Wheel(), Chest(player),
            Cells.Shown(new MoveAtStart { Offset = new(40, 10) }, Amphora()), Cells.Shown(light, Amphora()), parts, Cells.Shown(shake, Amphora()),
            Cells.Shown(hue, Amphora(), new HueSaturationShiftMaterial()), Cells.Shown(small, [new Button()], picture)));
        light.TurnOn();
        flow.ShowPredefined();
        shake.Shake(8, 1.2f);
        small.Show();
        // "Shut" is started from the callback of "Open", so the chest grows from 1 to 1.3 and then
        // returns to 1, 0.4 seconds each way.
        player.PlayAnimation("Open", () => player.PlayAnimation("Shut"));
        // Drives the hue from outside through its property, over the same 1.2 seconds as the
        // shake.
        Tweens.Value(0f, 1f, 1.2f, part => hue.HueShift = part);
        ContactSheet.Save(stage, "gallery/widgets/eye-drawing", seconds: 0.1, Cells.TwoRows);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void What_answers_the_hand()
    {
        var ball = Cells.Shown(new SimpleSpring { SpringK = 60, DampingK = 5 }, Cells.Drawn(Things.Coin), new Button());
        // Added one by one to the finished cell, after its spring and its button are in place.
        foreach (var part in (Component[])[new ButtonDrag(), new DisableSpringOnDrag(), new DisableClickOnDrag()]) ball.AddComponent(part);
        var picture = new ScreenObject("Picture") { Fill = new(0), Components = [Amphora()] };
        var basket = new ButtonWithAllChildrenImagesAsTargets { HighlightedColor = Theme.Lemon };
        using var stage = BareScreen.With(Cells.Small(
            Cells.Shown(new AccelerometerOffset { OffsetMaxMagnitude = 30 }, Amphora()), Cells.Shown(new AccelerometerRotation(), Amphora()),
            Cells.Shown(new GyroscopeOffset { OffsetMaxMagnitude = 30 }, Amphora()),
            Cells.Shown(new ParallaxPositionEffect { ParallaxImg = picture.Rect, Strength = 30 }, [new Panel()], picture), ball,
            Cells.Shown(basket, [new Painted { Live = true }], [.. Wares.Select(static (ware, i) => Item(ware, (i * 32) - 32))]),
            Words("Buy", isInteractable: true), Words("Sold out", isInteractable: false), Lock(isOn: false), Lock(isOn: true), Cards(out var lower)));
        // Start and end are the same point, so this is a touch without travel. It lands on the
        // card that lies underneath, which should then come to the front.
        stage.Drag(PlaceOf(lower), PlaceOf(lower));
        // Ends over the basket, so the sheet shows the ball on its way back as well as the
        // basket's answer to the pointer.
        stage.Drag(PlaceOf(ball), PlaceOf(basket.SceneObject));
        ContactSheet.Save(stage, "gallery/widgets/hand-answering", seconds: 0.1, Cells.TwoRows);
        Assert.Empty(stage.Errors);

        // Worked out anew at each call, from where the thing is at that moment: the centre of its
        // rectangle on the screen, turned into window coordinates for Drag.
        Vector2 PlaceOf(SceneObject thing) => stage.World.Input.InWindow(RectTransformUtils.GetRectCenterScreenPosition(thing.Rect));
    }

    private static ThingGraphic Amphora() => Cells.Drawn(Things.Amphora);

    private static ScreenObject Item(Thing thing, float x, float y = 0, float size = 44) =>
        new(thing.GetType().Name) { Place = (At.Center, x, y, size, size), Components = [Cells.Drawn(thing)] };

    /// <summary>
    /// The star is the blink's target and also a child of the cell, so only the star comes and goes
    /// while the amphora stays.
    /// </summary>
    private static ScreenObject Blinking()
    {
        var gleam = Item(Things.Star, 30, 30);
        return Cells.Shown(new AnimationBlink { TargetObj = gleam, MinTime = 0.1f, MaxTime = 0.3f }, [Amphora()], gleam);
    }

    /// <summary>
    /// The three wares share one spot and one size of 100, so they read as a flip book only while
    /// one at a time is enabled.
    /// </summary>
    private static ScreenObject FlipBook() => Cells.Shown(
        new AnimToggleEnabled { EveryFrame = 12, RandomizeSpeed = false }, [], [.. Wares.Select(static ware => Item(ware, 0, 0, 100))]);

    /// <summary>The same motion three times, each begun elsewhere.</summary>
    private static ScreenObject Lanterns()
    {
        // Select is lazy: the lanterns are built when Children reads the sequence, and a second
        // reading would build a second set. They stand at -44, 0 and 44.
        var lanterns = Wares.Select(static (ware, i) =>
        {
            var lantern = Item(ware, (i * 44) - 44);
            lantern.AddComponent(new Animator
            {
                States =
                [
                    new("Swing")
                    {
                        // Up from -20 to 20 and back down to -20, half a second each. The end
                        // meets the beginning, so the loop runs without a jump.
                        Loops = true,
                        Play = motion => motion.Append(lantern.Rect.AnchorYTo(20, 0.5f).From(-20)).Append(lantern.Rect.AnchorYTo(-20, 0.5f).From(20)),
                    },
                ],
            });
            lantern.AddComponent(new ShuffleAnimator());
            return lantern;
        });
        return new ScreenObject(nameof(ShuffleAnimator)) { Place = (At.Center, 0, 10, 110, 110), Children = lanterns };
    }

    /// <summary>Its pegs flick the pointer.</summary>
    private static ScreenObject Wheel()
    {
        // Five pegs on a circle of radius 45, 72 degrees apart: the first at (45, 0), the second
        // at about (13.9, 42.8). With a size of 20 they reach out to 55, the radius of the wheel.
        ScreenObject[] pegs =
        [
            .. Enumerable.Range(0, 5).Select(static i => Item(Things.Coin, 45 * MathF.Cos(i * MathF.Tau / 5), 45 * MathF.Sin(i * MathF.Tau / 5), 20)),
        ];
        // Hangs from the top edge, 16 above it and 18 below. Its tip is thus 37 from the centre,
        // inside the band from 35 to 55 that the pegs sweep, so they do run into it. Moving either
        // one must keep that overlap.
        var pointer = new ScreenObject("Pointer")
        {
            Rect = { AnchorMin = At.Top, AnchorMax = At.Top, Pivot = At.Top, AnchoredPosition = new(0, 16), SizeDelta = new(14, 34) },
            Components = [new Panel { Radius = 6 }, new EnterTrigger2D { Others = [.. pegs.Select(static peg => peg.Rect)] }, new PrizeIndicatorAnim()],
        };
        var wheel = new ScreenObject("Wheel")
        {
            Fill = new(0), Components = [new Well { Radius = 55 }, new AnimRotateZRepeat { AnimTime = 2, Easing = Ease.Linear }], Children = pegs,
        };
        // The pegs are children of the wheel and turn with it; the pointer is the wheel's sibling,
        // so it stays put at the top.
        return new ScreenObject(nameof(PrizeIndicatorAnim)) { Place = (At.Center, 0, 10, 110, 110), Children = [wheel, pointer] };
    }

    /// <summary>
    /// The player goes in first and gets its Animator afterwards, because the states need the
    /// finished chest for their scaling. The Animator must be set before the test asks for "Open".
    /// </summary>
    private static ScreenObject Chest(SimpleAnimationController player)
    {
        var chest = Cells.Shown(player, Cells.Drawn(Things.Chest));
        player.Animator = new Animator
        {
            States =
            [
                new("Open") { Play = motion => motion.Append(chest.Rect.ScaleTo(1.3f, 0.4f).Ease(Ease.OutBack)) },
                new("Shut") { Play = motion => motion.Append(chest.Rect.ScaleTo(1, 0.4f).Ease(Ease.InBack)) },
            ],
        };
        chest.AddComponent(player.Animator);
        return chest;
    }

    /// <summary>They pop in one after the other.</summary>
    private static ScreenObject Parts(out DialogFlowAnimator flow)
    {
        // The parts stand at -44, 0 and 44 and are given delays of 0, 0.3 and 0.6 seconds. Nothing
        // starts here; the caller does that through flow.
        ScreenObject[] parts = [.. Wares.Select(static (ware, i) => Item(ware, (i * 44) - 44))];
        flow = new() { TransformFades = [.. parts.Select(static (part, i) => new TransformTransitionSetup(part.Transform, i * 0.3f))] };
        return Cells.Shown(flow, [], parts);
    }

    /// <summary>Seen only while its switch is off.</summary>
    private static ScreenObject Lock(bool isOn) => Cells.Shown(
        new DisableImageWhenToggled(), new SignGraphic { Sign = Signs.Lock }, new Toggle { IsOn = isOn });

    /// <summary>
    /// One label serves as both the visible text and TargetText, so the colour follows the
    /// Interactable flag of the button beside it.
    /// </summary>
    private static ScreenObject Words(string text, bool isInteractable)
    {
        var label = Writing.Line(text, Theme.Round(26, Theme.Terracotta), At.Center);
        return Cells.Shown(new ButtonInteractableTextColor { TargetText = label }, label, new Button { Interactable = isInteractable });
    }

    /// <summary>The one that is touched comes up.</summary>
    private static ScreenObject Cards(out ScreenObject lower) => new(nameof(SetAsLastSiblingAfterTouch))
    {
        Place = (At.Center, 0, 10, 110, 110), Children = [lower = Card(-26, Things.Boat), Card(26, Things.Lemon)],
    };

    /// <summary>
    /// x is used for both directions, so the cards lie diagonally. At -26 and 26 with a size of 74
    /// they overlap in a square of 22, which is where one can be seen to cover the other.
    /// </summary>
    private static ScreenObject Card(float x, Thing thing) => new("Card")
    {
        Place = (At.Center, x, x, 74, 74), Components = [new Panel(), new SetAsLastSiblingAfterTouch()], Children = [Item(thing, 0)],
    };
}
