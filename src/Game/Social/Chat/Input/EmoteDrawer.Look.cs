using Engine;
using Externals;

namespace Game;

public sealed partial class EmoteDrawer
{
    private const float Margin = 22, ShownAt = 16;

    public static ScreenObject Build()
    {
        var picker = EmotePicker.Build();
        var (background, close) = (new FadeInOut(), new Button { TakesFocus = false });
        var slab = new ScreenObject("Slab")
        {
            Active = false, Place = (At.Bottom, 0, ShownAt - HiddenBelow, EmotePicker.Width + 32, EmotePicker.Height + 32),
            Components = [new Panel()], Children = [picker],
        };
        return new ScreenObject("EmoteDrawer")
        {
            Components =
            [
                new Mask(),
                new EmoteDrawer
                {
                    Selection = picker.AddComponent(new EmoteSelectionUI()), Slab = slab.Rect, Background = background, CloseButton = close,
                },
            ],
            Children =
            [
                new ScreenObject("CloseEmotes")
                {
                    Active = false, Fill = new(0), Components = [new Painted { Live = true }, close, new GroupAlpha(), background],
                },
                slab,
            ],
        };
    }
}
