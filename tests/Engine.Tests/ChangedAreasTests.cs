/*
 * Checks that painting only the changed areas gives the same picture as painting everything, and
 * that it spares what did not change. The first test changes a crowd of random things step by step
 * and compares a view that has lived through all frames with one made just now. The other two
 * count how often a Draw delegate is called. All of them put their things on one ScreenCanvas, and
 * the count is set back to 0 once the first frames are over.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Only what changed is painted anew, and nobody can tell.</summary>
public sealed class ChangedAreasTests : IDisposable
{
    private const int Things = 40;

    private readonly TestWorld test = new();
    private readonly OffscreenView view;
    private readonly ScreenObject screen = new("Screen") { Components = [new ScreenCanvas()] };

    public ChangedAreasTests()
    {
        // It lives through the whole test, so its picture is built up from one frame to the next.
        view = new OffscreenView(test.World, 640, 360);
        test.Put(screen);
    }

    public void Dispose()
    {
        view.Dispose();
        test.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_picture_painted_in_parts_is_the_same_as_one_painted_at_once(int seed)
    {
        // The same seed gives the same things and changes, so a failing step can be repeated. One
        // more or one fewer call to random shifts all that follow.
        var random = new Random(seed);
        // ToList puts the things once; the bare query would put new ones each time it is read.
        var things = Enumerable.Range(0, Things).Select(_ => Put(random)).ToList();
        for (int step = 0; step < 60; step++)
        {
            // Next(4) gives 0 to 3, so one to four changes are made in a step.
            for (int i = random.Next(4); i >= 0; i--) Change(things, random);
            // What moved is sharp again at rest.
            test.Frames(4);
            // Made after the changes, this view has no earlier frame to build on and must paint
            // everything.
            using var fresh = new OffscreenView(test.World, 640, 360);
            test.Frames(1);
            using var parts = view.Capture();
            using var whole = fresh.Capture();
            Assert.True(AreAlike(parts.Bytes, whole.Bytes), $"After step {step} something is left of the last frame.");
        }
    }

    [Fact]
    public void A_thing_that_moves_leaves_all_others_in_peace()
    {
        int paintings = 0;
        Painted Counted() => new() { Live = true, Draw = (canvas, _) => canvas.DrawColor(paintings++ < 0 ? SKColors.Black : SKColors.Red) };
        var still = new ScreenObject("Still") { Box = (0, 0, 200, 200), Components = [Counted()] };
        var mover = new ScreenObject("Mover") { Box = (400, 400, 50, 50), Components = [new Painted { Draw = static (canvas, _) => canvas.Clear(SKColors.Blue) }] };
        foreach (var thing in (ScreenObject[])[still, mover]) thing.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        test.Frames(3);
        paintings = 0;
        // The mover goes from 400 to 500, always clear of the still thing, which ends at 200.
        for (int i = 0; i < 10; i++)
        {
            mover.Rect.AnchoredPosition += new Vector2(10, 0);
            test.Frames(1);
        }
        Assert.Equal(0, paintings);
        // Y counts upwards here, so this is 100 to the right and 100 down, in the midst of the
        // still thing. That one must now be painted under it, once.
        mover.Rect.AnchoredPosition = new Vector2(100, -100);
        test.Frames(1);
        Assert.Equal(1, paintings);
    }

    [Fact]
    public void A_frame_without_a_change_gives_up_no_picture_that_is_seen()
    {
        int paintings = 0;
        test.Put(new SceneObject("Camera") { Components = [new Camera { FieldOfView = 90 }] });
        var sheet = test.Put(new SceneObject("Sheet") { Components = [new SpacePicture { Draw = (_, _) => paintings++ }] });
        sheet.Transform.Position = new Vector3(0, 0, 5);
        // A whole picture of it would have 100 million pixels, against the 640 by 360 of the view.
        var large = new ScreenObject("Large") { Box = (0, 0, 10000, 10000), Components = [new Painted { Draw = static (_, _) => { } }] };
        large.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        test.Frames(5);
        paintings = 0;
        // This asks for a new frame though nothing has changed; the sheet must be shown from the
        // picture it already has.
        test.World.Invalidate();
        test.Frames(1);
        // Moving the sheet changes where its picture is shown, not what is on it, so Draw isn't
        // called.
        sheet.Transform.Position = new Vector3(1, 0, 5);
        test.Frames(1);
        Assert.Equal(0, paintings);
    }

    /// <summary>The smooth edge of a round corner is computed a trace differently for each area.</summary>
    private static bool AreAlike(byte[] a, byte[] b) => a.Zip(b).Count(static pair => Math.Abs(pair.First - pair.Second) > 16) < 100;

    private ScreenObject Put(Random random)
    {
        // With an alpha from 90 to 255 most things let through what lies beneath, so a wrong order
        // or a leftover shows in the pixels.
        var paint = new SKPaint { Color = new SKColor((uint)random.Next()).WithAlpha((byte)random.Next(90, 256)) };
        var thing = new ScreenObject("Thing")
        {
            Box = (random.Next(1100), random.Next(600), random.Next(20, 200), random.Next(20, 200)),
            Components = [new GroupAlpha(), new Painted { Live = random.Next(2) == 0, Draw = (canvas, size) => canvas.DrawRect(SKRect.Create(size), paint) }],
        };
        if (random.Next(4) == 0) thing.AddComponent(new Mask { Radius = random.Next(2) * 12 });
        thing.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return thing;
    }

    private void Change(List<ScreenObject> things, Random random)
    {
        var thing = things[random.Next(things.Count)];
        switch (random.Next(9))
        {
            case 0: thing.Rect.AnchoredPosition += new Vector2(random.Next(-40, 40), random.Next(-40, 40)); break;
            case 1: thing.Rect.SizeDelta = new Vector2(random.Next(20, 200), random.Next(20, 200)); break;
            case 2: thing.GetComponent<Painted>()!.Color = new SKColor((uint)random.Next()).WithAlpha(255); break;
            case 3: thing.GetComponent<GroupAlpha>()!.Alpha = random.NextSingle(); break;
            case 4: thing.Active = !thing.Active; break;
            case 5: thing.Transform.SiblingIndex = random.Next(things.Count); break;
            case 6: thing.GetComponent<Painted>()!.Fill = random.NextSingle(); break;
            // Only about one thing in four has a mask; for the others no case fits and this change
            // does nothing.
            case 7 when thing.GetComponent<Mask>() is { } mask: mask.Radius = random.Next(30); break;
            case 8:
                var parent = things[random.Next(things.Count)];
                // A thing must not go into itself or into something inside it, as that would close
                // the tree into a ring. Such a draw is passed over.
                if (!IsIn(thing.Transform, parent.Transform)) thing.Transform.SetParent(parent.Transform, keepWorldPlace: false);
                break;
        }
    }

    /// <summary>
    /// Climbs from the inner thing to the root. A thing counts as being in itself, and null above
    /// the root ends the climb.
    /// </summary>
    private static bool IsIn(Transform outer, Transform? at) => at is not null && (at == outer || IsIn(outer, at.Parent));
}
