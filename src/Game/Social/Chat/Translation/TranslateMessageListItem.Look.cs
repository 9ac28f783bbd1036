using Engine;
using Externals;

namespace Game;

public sealed partial class TranslateMessageListItem
{
    /// <summary>For the room beside a bubble.</summary>
    public static ScreenObject Build(MessageBubble bubble)
    {
        Button translate = new() { TakesFocus = false }, original = new() { TakesFocus = false };
        ScreenObject there = ChatSigns.Quiet("Translate", ChatSigns.Globe, translate, 20),
            back = ChatSigns.Quiet("ShowOriginal", Signs.Undo, original, 20);
        there.Rect.Place(At.Left, -8, 0, 32, 40);
        back.Rect.Place(At.Left, -8, 0, 32, 40);
        var cost = new Price { Thing = Things.Bolt, Style = Theme.Strong(15, Theme.InkSoft) };
        var progress = new ScreenObject("Translating") { Place = (At.Left, -4, 0, 24, 24), Components = [new Spinner()] };
        return new ScreenObject("Translation")
        {
            Fill = new(0),
            Components =
            [
                new ReadingOrder(),
                new TranslateMessageListItem
                {
                    Bubble = bubble, TranslateButton = translate, OriginalButton = original, Cost = cost, Progress = progress,
                },
            ],
            Children = [new ScreenObject("Cost") { Place = (At.Left, 22, 0, 44, 30), Components = [cost] }, there, back, progress],
        };
    }
}
