using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class MessageList
{
    private static readonly SKColor Cloth = Theme.Sea.Mix(Theme.InkSoft, 0.45f).Tint(0.3f);

    public static ScreenObject Build(out MessageList list)
    {
        var scroll = new ScrollList { Spacing = 3, Ground = Cloth.Tint(0.84f) };
        (scroll.Content.AnchorMin, scroll.Content.AnchorMax, scroll.Content.Pivot) = (At.BottomLeft, At.BottomRight, At.Bottom);
        scroll.Content.GetComponent<ColumnLayout>()!.Padding = new(0, 4, 0, 10);
        FadeInOut loading = new(), news = new();
        var toEnd = new GlazedButton { Sign = Signs.Down };
        var rowsAlpha = new GroupAlpha();
        ScreenObject empty = Vignette("Empty", new Coffee(), LocText.CONVERSATION_EMPTY_ITEM, LocText.CONVERSATION_PREVIEW_PLACEHOLDER),
            failed = Vignette("Failed", new ThingGraphic { Thing = Things.Letter }, LocText.CHAT_LOAD_FAILED, "");
        list = new MessageList
        {
            Scroll = scroll, RowsAlpha = rowsAlpha, LoadingOverlay = loading, EmptyItem = empty, FailedItem = failed,
            NewMessageButton = toEnd, NewMessageFade = news,
        };
        return new ScreenObject("Messages")
        {
            Components = [new Well { Tone = Cloth }, list],
            Children =
            [
                new ScreenObject("Cloth") { Fill = new(0), Components = [new Painted { Draw = PaintCloth, TakesPointer = false }] },
                new ScreenObject("Rows") { Fill = new(8, 2, 6, 2), Components = [rowsAlpha, scroll] }, empty, failed,
                new ScreenObject("LoadingMessages")
                {
                    Active = false, Fill = new(0), Components = [new GroupAlpha(), loading],
                    Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 44, 44), Components = [new Spinner()] }],
                },
                new ScreenObject("NewMessages")
                {
                    Active = false, Place = (At.Bottom, 0, 12, 44, 44),
                    Components = [new GroupAlpha(), news, toEnd, new SizeFitter { Width = FitMode.Preferred }],
                },
            ],
        };
    }

    private static void PaintCloth(SKCanvas canvas, SKSize size)
    {
        using var table = Shape.Round(SKRect.Create(size).Grow(-3), Theme.WellRadius);
        canvas.ClipPath(table, antialias: true);
        Patterns.Tiles.Paint(canvas, SKRect.Create(size), SKColors.White.Alpha(0.26f), scale: 1.6f);
    }

    private static ScreenObject Vignette(string name, Graphic picture, string title, string words) => new(name)
    {
        Active = false, Place = (At.Center, 0, 0, 420, 230),
        Children =
        [
            new ScreenObject("Picture") { Place = (At.Top, 0, 0, 130, 130), Components = [picture] },
            new ScreenObject("Title")
            {
                Place = (At.Top, 0, -150, 420, 36), Components = [Writing.Line(title, Theme.Round(24), At.Center)],
            },
            new ScreenObject("Words") { Place = (At.Top, 0, -188, 420, 28), Components = [Writing.Line(words, Theme.Body, At.Center)] },
        ],
    };
}
