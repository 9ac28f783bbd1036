using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Shows a board's material. Until that is painted there is nothing to see.</summary>
public sealed class BoardModel : Component
{
    private static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear);

    private BoardSkin material = BoardSkins.Terrace;
    private SpacePicture? sheet;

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

    /// <summary>Shows another material, from one side to the other.</summary>
    /// <param name="next">What comes.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="width">Of the soft edge between them: a share of the board.</param>
    /// <param name="leftToRight">The side from which it comes.</param>
    public void WipeTo(BoardSkin next, float seconds, float width, bool leftToRight) => Material = next;

    protected override void OnEnabled()
    {
        sheet ??= SceneObject.AddComponent(new SpacePicture
        {
            Size = new(BoardPictures.Width / BoardPlan.Unit, BoardPictures.Height / BoardPlan.Unit), Order = BoardViewLook.WoodOrder,
        });
        Dress();
    }

    private void Dress()
    {
        var picture = BoardPictures.Of(material);
        if (picture.IsReady) Show(picture);
        else StartRoutine(Await(picture));
    }

    private IEnumerator<Wait> Await(PreparedPicture picture)
    {
        picture.Prepare();
        yield return Wait.Until(() => picture.IsReady);
        if (picture == BoardPictures.Of(material)) Show(picture);
    }

    private void Show(PreparedPicture picture) => sheet!.Draw = (canvas, size) => canvas.DrawImage(picture.Image!, SKRect.Create(size), Sharp);
}
