using Engine;
using SkiaSharp;

namespace Game;

/// <summary>The right half of a closed board lies on the left one, and swings over when a game opens.</summary>
public sealed class BoardLid : Component
{
    /// <summary>Until it comes down.</summary>
    public const float Seconds = 0.56f;

    private const float Closed = 165, Height = 0.3f, Width = (BoardPlan.Width - BoardPlan.BarMiddle) / BoardPlan.Unit;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SpaceBox half = new()
    {
        Size = new(Width, Height, BoardPlan.Height / BoardPlan.Unit), Light = GameViewLook.ToSun, Shading = 0.25f, Order = BoardViewLook.WoodOrder + 1,
    };

    /// <summary>Shows the whole board as soon as it lies open.</summary>
    public required BoardModel Board { get; init; }

    /// <summary>Lies where the lid comes down.</summary>
    public required SpacePicture Shadow { get; init; }

    /// <summary>Its front edge as the whole board shows it, so that both halves have the same at the end.</summary>
    public required SpacePicture Front { get; init; }

    /// <summary>Adds the motion to a time line.</summary>
    public void Open(Sequence line)
    {
        // A board that still waits for its picture has nothing to fold.
        if (Board.Picture is not { } image) return;
        var skin = Board.Material;
        var back = BoardPictures.BackOf(skin, BoardPictures.FinenessOn(World.Display)).Image!;
        half.Draw = (face, canvas, size) => PaintFace(canvas, size, face, skin, image, back);
        SceneObject.Active = Board.IsFolded = true;
        Transform.LocalEulerAngles = new(0, 0, Closed);
        Front.Draw = (canvas, size) => OpeningBoardPainter.PaintFront(canvas, size, image);
        Shadow.Alpha = Front.Alpha = 0;
        Shadow.SceneObject.Active = Front.SceneObject.Active = true;
        line.Append(Transform.SpinTo(default, Seconds).Ease(Ease.InOutSine)).Join(Shadow.FadeTo(1, Seconds).Ease(Ease.InQuad))
            .Insert(Seconds * 0.85, Front.FadeTo(1, Seconds * 0.1f))
            .Call(() => SceneObject.Active = Shadow.SceneObject.Active = Front.SceneObject.Active = Board.IsFolded = false);
    }

    protected override void OnCreated()
    {
        var place = new SceneObject("Half") { Transform = { LocalPosition = new(Width / 2, -Height / 2, 0) }, Components = [half] };
        place.Transform.SetParent(Transform, keepWorldPlace: false);
    }

    /// <summary>Above it is the board that is seen when it lies open; its back lies on top while it is closed.</summary>
    private static void PaintFace(SKCanvas canvas, SKSize size, BoxFace face, BoardSkin skin, SKImage image, SKImage back)
    {
        if (face == BoxFace.Top)
        {
            float fineness = image.Width / BoardPictures.Width;
            var part = Shape.Box(BoardPainter.Overhang + BoardPlan.BarMiddle, BoardPainter.Overhang, BoardPlan.Width - BoardPlan.BarMiddle, BoardPlan.Height);
            part = new(part.Left * fineness, part.Top * fineness, part.Right * fineness, part.Bottom * fineness);
            canvas.DrawImage(image, part, SKRect.Create(size), Smooth);
            return;
        }
        if (face == BoxFace.Bottom)
        {
            canvas.DrawImage(back, SKRect.Create(size), Smooth);
            return;
        }
        const float scale = SpaceSheet.Density / BoardPlan.Unit;
        canvas.Scale(scale);
        var whole = Shape.Box(0, 0, size.Width / scale, size.Height / scale);
        using var wood = skin.Frame.Plank(whole, OpeningBoardPainter.Grain);
        using var plank = Shape.Rectangle(whole);
        canvas.Fill(plank, wood);
    }
}
