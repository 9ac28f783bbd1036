using System.Numerics;
using Engine;
using Externals;
using Game;
using Tests.Stage.Menu;

namespace Tests.Stage;

public sealed class TallDialogTests
{
    [Theory]
    [InlineData("FriendsTile", "en"), InlineData("FriendsTile", "ar"), InlineData("QuestsTile", "en"), InlineData("Leaderboards", "ar")]
    public async Task In_half_a_screen_all_can_be_read_and_pressed_and_in_a_wide_window_it_is_as_before(string tile, string language)
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, language: language);
        stage.Tap(tile);
        var screen = stage.World.FindAll<Backdrop>().Single().SceneObject.GetComponentInParent<ScreenCanvas>()!;
        var before = PlacesNow();
        stage.World.Display.Resize(640, 716);
        stage.Settle();
        stage.Save($"gallery/ui/half-{tile}-{language}");
        Assert.Empty(TextFit.SmallOnesOf(stage.World, screen));
        stage.World.Display.Resize(1280, 720);
        stage.Settle();
        Assert.Equal(before, PlacesNow());

        (string, Vector2, Vector2)[] PlacesNow() =>
        [
            .. screen.SceneObject.GetComponentsInChildren<Selectable>().Where(static control => control is not ScrollBar)
                .Select(control => stage.World.Input.TryLocate(control.SceneObject, out var box) ? (control.Name, box.Min, box.Max) : default),
        ];
    }
}
