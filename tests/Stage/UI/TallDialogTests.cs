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
    [InlineData("PlayerCard", "en"), InlineData("PlayerCard", "ar"), InlineData(OpenCollectionsButton.TileId, "ar")]
    [InlineData("WelcomeBonusButton", "en"), InlineData("WelcomeBonusButton", "ar")]
    [InlineData("ClubsTile", "en"), InlineData("ClubsTile", "ar")]
    [InlineData("ClubsTile", "en", "Dolphin Bay"), InlineData("ClubsTile", "ar", "Dolphin Bay"), InlineData("ClubsTile/Rules", "ar", "Dolphin Bay")]
    public async Task In_half_a_screen_all_can_be_read_and_pressed_and_in_a_wide_window_it_is_as_before(
        string way, string language, string? club = null)
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, language: language, prepare: club is null ? null : ClubStage.MemberOf(club));
        stage.Tap(way.Split('/'));
        var opened = stage.Get<DialogManager>().ForemostDialog?.SceneObject ?? stage.World.Find<MainMenuFriendsPanel>()!.SceneObject;
        var screen = opened.GetComponent<ScreenCanvas>()!;
        var before = PlacesNow();
        stage.World.Display.Resize(640, 716);
        stage.Settle();
        stage.Save($"gallery/ui/half-{way.Replace('/', '-')}{(club is null ? "" : "-member")}-{language}");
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

    [Fact]
    public void A_row_that_runs_from_the_right_is_the_same_whether_the_window_was_tall_before_or_became_so()
    {
        var (before, since) = (PartsOfRow(640, 716), PartsOfRow(1280, 720));
        Assert.True(before.Length > 5);
        Assert.Equal(before, since);

        static (string, Vector2, Vector2)[] PartsOfRow(int width, int height)
        {
            using var stage = new OnlineStage(level: 12, width: width, height: height, language: "ar");
            stage.Tap("Leaderboards");
            stage.World.Display.Resize(640, 716);
            stage.Settle();
            return
            [
                .. stage.World.FindAll<RankingRow>().First().SceneObject.GetComponentsInChildren<Graphic>()
                    .Select(part => stage.World.Input.TryLocate(part.SceneObject, out var box) ? (part.Name, box.Min, box.Max) : default),
            ];
        }
    }
}
