using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Shows a board's material. Until that is painted there is nothing to see.</summary>
public sealed class BoardModel : Component
{
    private static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear);

    private readonly SpacePicture leftHalf = new()
    {
        Size = new(OpeningBoardPainter.LeftHalf.Width / BoardPlan.Unit, OpeningBoardPainter.LeftHalf.Height / BoardPlan.Unit), Order = BoardViewLook.WoodOrder,
    };

    private SpacePicture sheet = NewSheet(), next = NewSheet();
    private BoardSkin material = BoardSkins.Terrace;

    /// <summary>Held, so that it isn't given up while it is shown.</summary>
    private PreparedPicture? shown;
    private bool isFolded;
    private float fineness;

    public BoardSkin Material
    {
        get => material;
        set
        {
            if (material == value) return;
            material = value;
            if (IsActive) Dress();
        }
    }

    /// <summary>Null until it is painted.</summary>
    public SKImage? Picture => BoardPictures.Of(material, BoardPictures.FinenessOn(World.Display)).Image;

    /// <summary>Only the left half is seen, up to the middle of the bar.</summary>
    public bool IsFolded
    {
        get => isFolded;
        set
        {
            if (isFolded == value) return;
            isFolded = value;
            // The picture of the whole board stays as it is, and is there when the lid comes down.
            if (IsActive) WhenPainted(Fold);
        }
    }

    /// <summary>Shows another material, from one side to the other.</summary>
    /// <param name="coming">What comes. It is painted first, if it must be.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="width">Of the soft edge between them: a share of the board.</param>
    /// <param name="leftToRight">The side from which it comes.</param>
    public void WipeTo(BoardSkin coming, float seconds, float width, bool leftToRight)
    {
        material = coming;
        if (isFolded)
        {
            Dress();
            return;
        }
        WhenPainted(image =>
        {
            Settle();
            next.Draw = Painting(image);
            next.Order = sheet.Order + 1;
            next.Enabled = true;
            Tweens.Value(0f, 1f, seconds, share => next.Unveiling = new Unveiling(share, width, !leftToRight)).For(this).Ease(Ease.Linear).OnComplete(Settle);
        });
    }

    protected override void OnCreated()
    {
        next.Enabled = leftHalf.Enabled = false;
        SceneObject.AddComponent(sheet);
        SceneObject.AddComponent(next);
        var place = new SceneObject("LeftHalf")
        {
            Transform = { LocalPosition = new((OpeningBoardPainter.LeftHalf.MidX - (BoardPlan.Width / 2)) / BoardPlan.Unit, 0, 0) }, Components = [leftHalf],
        };
        place.Transform.SetParent(Transform, keepWorldPlace: false);
    }

    protected override void OnEnabled()
    {
        World.Display.Resized += Refine;
        Dress();
    }

    protected override void OnDisabled()
    {
        World.Display.Resized -= Refine;
        Tweens.Kill(this);
    }

    private static SpacePicture NewSheet() =>
        new() { Size = new(BoardPictures.Width / BoardPlan.Unit, BoardPictures.Height / BoardPlan.Unit), Order = BoardViewLook.WoodOrder, IsDrawnAside = true };

    private static Action<SKCanvas, SKSize> Painting(SKImage image) => (canvas, size) => canvas.DrawImage(image, SKRect.Create(size), Sharp);

    /// <summary>A larger window shows more.</summary>
    private void Refine()
    {
        if (fineness < BoardPictures.FinenessOn(World.Display)) Dress();
    }

    private void Dress()
    {
        WhenPainted(image =>
        {
            Settle();
            sheet.Draw = Painting(image);
            Fold(image);
        });
    }

    private void Fold(SKImage image)
    {
        Settle();
        leftHalf.Draw = isFolded ? (canvas, size) => OpeningBoardPainter.PaintLeftHalf(canvas, size, image) : null;
        leftHalf.Enabled = isFolded;
        // Transparent, it is painted until the lid comes down.
        sheet.Alpha = isFolded ? 0 : 1;
    }

    /// <summary>What was coming has come.</summary>
    private void Settle()
    {
        Tweens.Kill(this);
        if (!next.Enabled) return;
        (sheet, next) = (next, sheet);
        sheet.Order = next.Order;
        sheet.Unveiling = new Unveiling(1, 0);
        next.Enabled = false;
        next.Draw = null;
    }

    private void WhenPainted(Action<SKImage> show)
    {
        fineness = BoardPictures.FinenessOn(World.Display);
        var picture = shown = BoardPictures.Of(material, fineness);
        if (picture.Image is { } image) show(image);
        else StartRoutine(Await(material, picture, show));
    }

    private IEnumerator<Wait> Await(BoardSkin wanted, PreparedPicture picture, Action<SKImage> show)
    {
        picture.Prepare();
        yield return Wait.Until(() => picture.IsReady);
        if (material == wanted) show(picture.Image!);
    }
}
