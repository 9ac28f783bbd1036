using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class SelectableGamePanel
{
    /// <summary>Of the line above the list, which it shares with the tabs.</summary>
    public const float HeadHeight = 76;

    private const float TileWidth = 140, TileHeight = 184, TitleHeight = 30;

    private readonly FadeInOut fade = new();
    private readonly ScrollRectPosition scroll = new();
    private readonly GlazedButton equipButton = new() { Text = LocText.EQUIP_BUTTON, Kind = ButtonKind.Lemon };
    private readonly HudPart equipPart = new();
    private readonly Price price = new() { Thing = Things.Bolt, Style = Theme.Round(20), IsCentred = true };
    private readonly Label blockerText = BrowsingLook.Words("", Theme.Round(22), At.Center);
    private readonly List<SceneObject> headers = [];
    private ScreenObject row = null!, panelFade = null!, endNote = null!;

    /// <summary>Fills the container's panel; hidden at first.</summary>
    public ScreenObject Build()
    {
        (var window, row) =
            BrowsingLook.Sideways("Items", new RowLayout { Padding = new(4, TitleHeight, 16, 0), Alignment = At.TopLeft }, scroll);
        window.InReadingOrder().Rect.Stretch(20, HeadHeight, 20, 10);
        endNote = Cell("More", 200, BrowsingLook.Words(LocText.OPEN_GIFTBOXES_TO_COLLECT_INFO, Theme.Note, At.Center));
        endNote.Transform.SetParent(row.Transform, keepWorldPlace: false);
        panelFade = new ScreenObject("Blocked")
        {
            Active = false, Fill = new(12, HeadHeight - 4, 12, 10), Components = [new Painted { Draw = PaintVeil }],
            Children =
            [
                new ScreenObject("Reason")
                {
                    Place = (At.Center, 0, 0, 520, 88), Components = [new Panel()],
                    Children = [new ScreenObject("Words") { Fill = new(24, 8), Components = [blockerText] }],
                },
            ],
        };
        return new ScreenObject(SelectableId + "Picker")
        {
            Active = false, Fill = new(0), Components = [new GroupAlpha(), fade, this],
            Children =
            [
                window, panelFade,
                new ScreenObject("Cost")
                {
                    Place = (At.TopRight, -240, -20, 190, 42), Components = [price, TallPlace.InReadingOrder(At.TopRight, -234, -20, new(132, 42))],
                }.TurnedRound(),
                new ScreenObject("Equip")
                {
                    Active = false, Place = (At.TopRight, -60, -14, 168, 50), Components = [equipPart],
                    Children = [new ScreenObject("Button") { Fill = new(0), Components = [equipButton] }],
                }.TurnedRound(),
            ],
        };
    }

    private static ScreenObject Cell(string name, float width, Component content) =>
        new(name) { Components = [content, new LayoutElement { MinWidth = width, PreferredWidth = width, PreferredHeight = TileHeight }] };

    private static void PaintVeil(SKCanvas canvas, SKSize size)
    {
        using var veil = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        canvas.Fill(veil, Theme.Plaster.Alpha(0.66f));
    }

    private static void PaintDivider(SKCanvas canvas, SKSize size)
    {
        using var line = Shape.Round(Shape.Box(size.Width / 2, 6 - TitleHeight, 2, size.Height + TitleHeight - 20), 1);
        canvas.Fill(line, Theme.Shadow.Alpha(0.12f));
    }

    private CollectableMenuItem AddTile(string name)
    {
        var tile = ItemTiles.Tile();
        tile.Name = name;
        tile.AddComponent(new LayoutElement { MinWidth = TileWidth, PreferredWidth = TileWidth, PreferredHeight = TileHeight });
        var item = ItemTiles.Add<CollectableMenuItem>(row.Transform, tile);
        item.SelectableButton.AddClickSound();
        return item;
    }

    /// <summary>A fine line; its words reach over the item that follows.</summary>
    private void AddHeader(string title)
    {
        var header = Cell(
            "Section", headers.Count == 0 ? 0 : 18, new Painted { Draw = PaintDivider, Reach = TitleHeight, Enabled = headers.Count > 0 });
        new ScreenObject("Title")
        {
            Place = (At.TopRight, TileWidth, TitleHeight - 2, TileWidth - 6, 24),
            Components = [Writing.Line(title, Theme.Strong(16, Theme.SeaDeep))],
        }.Transform.SetParent(header.Transform, keepWorldPlace: false);
        Reading.Arrange(header);
        Reading.Append(row.Transform, header.Transform);
        headers.Add(header);
    }

    private void ClearRow()
    {
        foreach (var part in row.Children) part.Active = false;
        headers.ForEach(static header => header.Destroy());
        headers.Clear();
    }

    private void ShowEndNote(bool isShown)
    {
        endNote.Active = isShown;
        Reading.Append(row.Transform, endNote.Transform);
    }
}
