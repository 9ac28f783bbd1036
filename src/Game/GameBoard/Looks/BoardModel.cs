using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Shows a board's material. Until that is painted there is nothing to see.</summary>
public sealed class BoardModel : Component
{
    private static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear);

    private readonly SpacePicture sheet = new()
    {
        Size = new(BoardPictures.Width / BoardPlan.Unit, BoardPictures.Height / BoardPlan.Unit), Order = BoardViewLook.WoodOrder,
    };

    private BoardSkin material = BoardSkins.Terrace;
    private bool isFolded;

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

    /// <summary>Only the left half is seen, up to the middle of the bar.</summary>
    public bool IsFolded
    {
        get => isFolded;
        set
        {
            if (isFolded == value) return;
            isFolded = value;
            if (IsActive) Dress();
        }
    }

    /// <summary>Shows another material, from one side to the other.</summary>
    /// <param name="next">What comes. It is painted first, if it must be.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="width">Of the soft edge between them: a share of the board.</param>
    /// <param name="leftToRight">The side from which it comes.</param>
    public void WipeTo(BoardSkin next, float seconds, float width, bool leftToRight)
    {
        material = next;
        WhenPainted(image =>
        {
            var wipe = new Wipe { Next = new Picture(image), Softness = width, FromRight = !leftToRight };
            sheet.Effect = wipe;
            Tweens.Kill(this);
            Tweens.To(wipe, static w => w.Progress, static (w, share) => w.Progress = share, 1, seconds)
                .For(this).Ease(Ease.Linear).OnComplete(() => Show(image));
        });
    }

    protected override void OnCreated() => SceneObject.AddComponent(sheet);

    protected override void OnEnabled() => Dress();

    protected override void OnDisabled() => Tweens.Kill(this);

    private void Dress()
    {
        Tweens.Kill(this);
        WhenPainted(Show);
    }

    private void Show(SKImage image)
    {
        sheet.Effect = null;
        float seen = isFolded ? (BoardPainter.Overhang + BoardPlan.BarMiddle) / BoardPictures.Width : 1;
        sheet.Draw = (canvas, size) =>
        {
            canvas.ClipRect(new SKRect(0, 0, size.Width * seen, size.Height));
            canvas.DrawImage(image, SKRect.Create(size), Sharp);
        };
    }

    private void WhenPainted(Action<SKImage> show)
    {
        var picture = BoardPictures.Of(material);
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
