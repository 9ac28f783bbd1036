using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class AvatarSelectionGroup
{
    public static ScreenObject Build(string name, int columns, int tallColumns, float cell, float picture, bool isFramed = false)
    {
        var grid = new GridLayout { Columns = columns, CellSize = new(cell), Spacing = new(0) };
        var content = new ScreenObject("Items")
        {
            Components = [grid, new TallDialog(isTall => grid.Columns = isTall ? tallColumns : columns)],
        };
        var group = new AvatarSelectionGroup
        {
            ItemTemplate = new(() => Item(cell, picture, isFramed)), Content = content.Rect, Scroll = new(), Group = new(),
        };
        return new ScreenObject(name) { Components = [new ScrollList(), group.Scroll, group.Group, group], Children = [content] };
    }

    private static ScreenObject Item(float cell, float picture, bool isFramed)
    {
        var item = new AvatarElementSelector
        {
            Picture = new PlayerPicture(), FocusMark = FocusRing.Around(cell / 2),
            Dot = new ScreenObject("Dot") { Active = false, Fill = new(0), Components = [new Painted { Draw = PaintDot }] },
        };
        var face = new ScreenObject("Picture") { Place = (At.Center, 0, 0, picture, picture), Components = [item.Picture] };
        if (isFramed) face.AddComponent(new SetFrameWhenChangingAvatar());
        return new ScreenObject("Item") { Components = [item, new PlayButtonSoundOnClick()], Children = [face, item.Dot, item.FocusMark] };
    }

    private static void PaintDot(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, corner = size.Width - 11.5f;
        using var ring = Shape.Circle(middle, middle, middle - 2);
        canvas.Line(ring, 3.5f, Theme.SeaDeep);
        using var dot = Shape.Circle(corner, corner, 10);
        canvas.Fill(dot, Theme.Sea, Theme.SeaDeep);
        canvas.Line(dot, 2, SKColors.White);
        canvas.Sign(Signs.Done, corner, corner, SKColors.White, 14, 3.8f);
    }
}
