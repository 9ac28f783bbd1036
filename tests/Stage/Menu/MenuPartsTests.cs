/*
 * Tries small parts of the menu apart from its journeys: stored marks for new rooms, tile layout,
 * hints, rewards, idle motions, picture preview and cameras. Parts that need services or dialogs
 * use an OnlineStage, the others a plain Stage. Put hangs a hand-built object into the world,
 * after which the stage must run some frames or time before positions and angles are read. Many
 * expected values are worked out from the sizes and times given in the same test.
 */
using System.Numerics;
using DataMainServer.ClaimableReward;
using Engine;
using Externals;
using Game;
using static Game.MainMenuLayoutElementSize;

namespace Tests.Stage.Menu;

/// <summary>The menu's small parts, each by itself.</summary>
public sealed class MenuPartsTests
{
    /// <summary>
    /// Must be the key under which NewRoomsStorage keeps its text, because the tests read that text
    /// and plant damaged ones directly.
    /// </summary>
    private const string NewRoomsKey = "NEW_ROOMS_STORAGE_KEY";

    [Fact]
    public void New_rooms_are_kept_in_their_order_and_cleared_up_to_the_one_that_was_played()
    {
        using var stage = new OnlineStage();
        var marks = new NewRoomsStorage();
        // (2, 2) is marked twice and is expected once, at its later place behind (3, 0). Removing
        // (2, 1) also takes (0, 3) and (2, 0), which are not above it, and leaves (3, 0) and (2,
        // 2).
        foreach (var (group, bet) in new[] { (2, 2), (0, 3), (3, 0), (2, 0), (2, 1), (2, 2) }) marks.SetBetRoomAsNew(group, bet);
        foreach (int group in (int[])[3, 0, 2]) marks.SetArenaRoomAsNew(group);
        // New instances do the removing, so this works only if the marks were stored and are read
        // back.
        new NewRoomsStorage().RemoveBetRoomFromNew(2, 1);
        new NewRoomsStorage().RemoveArenaRoomFromNew(2);
        Assert.Equal(
            """{"newArenaRooms":[3],"newBetRooms":[{"groupId":3,"betId":0},{"groupId":2,"betId":2}]}""",
            ZuvoPlayerPrefs.GetString(NewRoomsKey));
    }

    [Theory]
    [InlineData("{\"newBetRooms\":[{\"gro")]
    [InlineData("{\"newBetRooms\":null}")]
    public void A_list_of_new_rooms_that_cannot_be_read_is_empty(string damaged)
    {
        // The text is planted before the stage opens, so the menu itself has to start with it.
        // Marking a room afterwards must work as if the list were empty.
        using var stage = new OnlineStage(prepareDevice: _ => ZuvoPlayerPrefs.SetString(NewRoomsKey, damaged));
        stage.Get<RoomPanel>().RoomPages[1].Rooms.First().MarkAsNew();
        Assert.True(new NewRoomsStorage().IsNewBetRoom(0, 0));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_room_can_be_shown_outside_its_page()
    {
        using var stage = new OnlineStage(level: 9);
        var room = stage.Services.Create(
            Resources.Load<Template<BetRoomButton>>("MenuBetRoomsUI/BetRoom2_Page1")!, stage.See("Middle")!.Transform);
        stage.Frames(2);
        // The first group has three rooms, room0 to room2, so the second room of the next group is
        // room4. It must find its data and lock state without a page around it.
        Assert.Equal(("room4", "1,000", false), (room.RoomInfo!.RoomId, room.Arch.Stake.Amount, room.Arch.IsShut));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Tiles_take_the_first_cells_in_which_they_fit()
    {
        using var stage = new Stage();
        // In cells of 10 on four columns, the first 2x2 takes columns 0 and 1 and the 1x1 column
        // 2. The hidden tile takes nothing. The 2x1 no longer fits in the first row and goes to
        // the second, and the next 1x1 fills the gap at 30. The last tile covers the fourth and
        // fifth rows, hence a height of 50.
        var tiles = new[] { ITEM_2x2, ITEM_1x1, ITEM_2x2, ITEM_2x1, ITEM_1x1, ITEM_4x1, ITEM_1x2 }
            .Select((size, index) =>
                new ScreenObject { Active = index != 2, Components = [new MainMenuLayoutElement { ItemSize = size }] }).ToArray();
        var group = Put(stage, new ScreenObject
        {
            Components = [new MainMenuLayoutGroup { CellSize = new(10), Spacing = 0 }], Children = tiles,
        });
        stage.Frames(1);
        Assert.Equal(
            [new(0, 0), new(20, 0), new(20, -10), new(30, 0), new(0, -20), new Vector2(0, -30)],
            tiles.Where(tile => tile.Active).Select(tile => tile.Rect.AnchoredPosition));
        Assert.Equal(new Vector2(40, 50), group.Rect.Size);
    }

    [Fact]
    public void A_hint_waits_for_a_quiet_moment_and_comes_only_once()
    {
        using var stage = new OnlineStage(level: 3);
        // Without this the hint might count as shown already and would stay away for that reason.
        ZuvoPlayerPrefs.DeleteKey(PopupSpeechCloud.GetPrefsKey(PopupSpeechCloud.Id.BoardForWins));
        var dialog = stage.Get<DialogManager>().CreateDialog(ModeUnlockedDialog.Path);
        SceneObject early = Hint(level: 4), first = Hint(level: 3);
        stage.Run(3);
        // Besides staying hidden, a hint that waits must not be recorded as shown, or it would be
        // lost once the dialog closes.
        Assert.False(first.Active || PopupSpeechCloud.WasShown(PopupSpeechCloud.Id.BoardForWins));
        dialog.CloseDialog();
        stage.RunUntil(() => first.Active, "hint", 2);
        var second = Hint(level: 3);
        stage.Run(1);
        Assert.False(early.Active || second.ActiveInHierarchy);
        stage.RunUntil(() => !first.Active, "end of the hint", 5);

        // Returns the cloud and not its holder, since it is the cloud that appears and disappears.
        SceneObject Hint(int level)
        {
            var fade = new FadeInOut();
            var cloud = new ScreenObject { Components = [new GroupAlpha(), fade] };
            Put(stage, new ScreenObject
            {
                Components = [new PopupSpeechCloud { SpeechCloud = fade, RequiredLvlToShow = level }], Children = [cloud],
            });
            return cloud;
        }
    }

    [Theory]
    [InlineData(true, 1.1)]
    [InlineData(false, 5.6)]
    public void A_row_of_rewards_flies_one_by_one_and_ends_once_even_when_the_last_never_reports(bool reports, double endsBy)
    {
        using var stage = new OnlineStage();
        List<long> flown = [];
        var row = new RewardContainerView { Template = new(() => new ScreenObject { Components = [new FlyingView(flown, reports)] }) };
        Put(stage, new ScreenObject { Components = [row] });
        // The reward with 0 charges cannot be animated and must take no turn. With steps of 0.5
        // the flights start at 0, 0.5 and 1, so at 0.7 the first two have flown.
        row.Set([new() { Charges = 1 }, new() { Charges = 0 }, new() { Charges = 2 }, new() { Charges = 3 }]);
        int ends = 0;
        row.AnimateEarningOfAllRewards(0.5f, () => ends++);
        stage.Run(0.7);
        Assert.Equal([1, 2], flown);
        stage.RunUntil(() => ends > 0, "end", endsBy - 0.7);
        // Runs on well past the end, so that a late report or time limit that called the end again
        // would be counted.
        stage.Run(6);
        Assert.Equal((3, 1), (flown.Count, ends));
    }

    [Fact]
    public void Idle_motions_go_their_way_and_come_back()
    {
        using var stage = new Stage();
        Transform sway = Moving(new AnimMoveXY()), nod = Moving(new AnimRotateZ()), pulse = Moving(new AnimScaleXY());
        var turn = Moving(new AnimRotateZRepeat { Rotation = 40 });
        var glow = Moving(new PeriodicallyRotateAndScale { Rotate = true, RotationLoopTime = 6 });
        // These two are not measured: a motion with a time of zero only has to get through the
        // run.
        Moving(new AnimRotateZ { AnimTime = 0 });
        Moving(new AnimRotateZRepeat { AnimTime = 0 });
        // A sample is taken every 0.6. The swings need 2.4 to return, while the pulse is back
        // after 1.2. The glow turns 360 in 6, so 36 a sample; the other turn makes 40 a sample.
        foreach (var (x, degrees, scale, step) in new[] { (-10, -20, 1.1f, 1), (0, 0, 1, 2), (10, 20, 1.1f, 3), (0, 0, 1, 4),
            (-10, -20, 1.1f, 5) })
        {
            stage.Run(0.6);
            Assert.Equal(x, sway.LocalPosition.X, 0.2f);
            Assert.Equal(degrees, DegreesOf(nod), 0.5f);
            Assert.Equal(scale, pulse.LocalScale.Y, 0.01f);
            Assert.Equal(40 * step % 360, (DegreesOf(turn) + 360) % 360, 2f);
            Assert.Equal(36 * step, (DegreesOf(glow) + 360) % 360, 3f);
        }

        Transform Moving(Component motion) => Put(stage, new SceneObject { Components = [motion] }).Transform;
    }

    [Fact]
    public void A_flip_book_shows_one_picture_at_a_time_and_a_pointer_that_is_hit_again_starts_from_where_it_is()
    {
        using var stage = new Stage();
        var book = Put(stage, new SceneObject
        {
            Components = [new AnimToggleEnabled { EveryFrame = 30 }], Children = [new("a"), new("b"), new("c")],
        });
        // Starts the samples in the middle of a page: each picture lasts 0.5, so they fall at
        // 0.25, 0.75, 1.25 and 1.75, away from the changes.
        stage.Run(0.25);
        foreach (string page in (string[])["a", "b", "c", "a"])
        {
            Assert.Equal(page, Assert.Single(book.Children, child => child.Active).Name);
            stage.Run(0.5);
        }

        var pointer = new PrizeIndicatorAnim();
        Put(stage, new SceneObject { Components = [pointer] });
        pointer.Hit();
        stage.Run(0.4);
        pointer.Hit();
        stage.Run(0.13);
        Assert.Equal(-65, DegreesOf(pointer.Transform), 9f);
        // The second hit came before the first swing was over; an offset kept from it would show
        // here as an angle other than 0.
        stage.Settle();
        Assert.Equal(0, DegreesOf(pointer.Transform), 0.1f);
    }

    [Fact]
    public void An_enlarged_picture_is_put_back_by_a_tap_anywhere()
    {
        using var stage = new OnlineStage();
        var picture = new ScreenObject("Small") { Place = (At.Center, 0, 0, 40, 40), Components = [new ThingGraphic(), new Button()] };
        picture.AddComponent(new ImagePreviewButton { TargetImage = picture.Rect });
        Put(stage, new ScreenObject { Components = [new ScreenCanvas { Depth = 5 }], Children = [picture] });
        foreach (var (tapped, scale) in new[] { ("Small", 4), ("NextPage", 1) })
        {
            stage.Frames(1);
            stage.Tap(tapped);
            Assert.Equal(scale, picture.Rect.LocalScale.X);
        }
        // The tap on "NextPage" put the picture back and went no further, so the page has not
        // turned.
        Assert.Equal(1, stage.Get<RoomPanel>().CurrentPage());
    }

    [Fact]
    public void Cameras_fit_a_map_a_rectangle_and_a_narrow_window()
    {
        using var stage = new Stage(width: 1080, height: 2400);
        var map = Put(stage, new SceneObject
        {
            Children =
            [
                new("CameraMarkers") { Children = [Marker("markerLeft", 1, 0), Marker("markerRight", 10, 0), Marker("markerTop", 0, 30)] },
            ],
        });
        var half = new ScreenObject { Rect = { AnchorMin = At.Center, AnchorMax = At.TopRight, SizeDelta = default } };
        Put(stage, new ScreenObject { Components = [new ScreenCanvas()], Children = [half] });
        Camera onMap = With(new CameraAlignWithMap { MapSpriteTransform = map.Transform, OrtographicSizePadding = 0.5f });
        Camera inRectangle = With(new CameraViewFitUI { Target = half.Rect }), atBottom = With(new CameraViewportFit());
        stage.Frames(2);
        // The side markers are 9 apart and the window is 0.45 as wide as high, which gives a
        // height of 20; the padding of 0.5 adds half of that. The centre lies midway between 1 and
        // 10, and at 30 - 20 / 2 = 20 below the top marker.
        Assert.Equal(30, onMap.Height, 0.01f);
        Assert.Equal(0, Vector3.Distance(new(5.5f, 20, 0), onMap.Transform.Position), 0.01f);
        Assert.Equal(
            0, Vector2.Distance(At.Center, inRectangle.Viewport.Min) + Vector2.Distance(At.TopRight, inRectangle.Viewport.Max), 0.01f);
        // 0.8 of 2400 is 1920, so the camera keeps a strip of 1080 by 1920 that starts at the
        // bottom.
        Assert.Equal(new Vector2(1, 0.8f), atBottom.Viewport.Max);

        static SceneObject Marker(string name, float x, float y) => new(name) { Transform = { LocalPosition = new(x, y, 0) } };

        Camera With(Component fit) =>
            Put(stage, new SceneObject { Components = [new Camera { IsFlat = true }, fit] }).GetComponent<Camera>()!;
    }

    /// <summary>
    /// Atan2 gives -180 to 180, so callers that expect a full turn add 360 and take the remainder:
    /// 200 arrives here as -160.
    /// </summary>
    private static float DegreesOf(Transform thing) => float.RadiansToDegrees(MathF.Atan2(thing.Right.Y, thing.Right.X));

    /// <summary>
    /// Services are injected before the object joins the world, so that its components have them
    /// when they start to run. A stage without scenes skips this. The place is kept relative to the
    /// root, so the numbers in a test hold as written.
    /// </summary>
    private static SceneObject Put(Stage stage, SceneObject thing)
    {
        stage.World.Scenes?.Current?.Container.InjectTree(thing);
        thing.Transform.SetParent(stage.World.Root.Transform, keepWorldPlace: false);
        return thing;
    }

    /// <summary>
    /// Notes each flight in the list that all views of a row share. With reports false it keeps
    /// silent about its end, and the row has to finish by its own time limit.
    /// </summary>
    private sealed class FlyingView(List<long> flown, bool reports) : RewardViewBase
    {
        private long charges;

        public override bool IsDisplayingText => false;

        public override void Set(Reward reward) => charges = reward.Charges;

        public override bool CanAnimateEarning() => charges > 0;

        public override void AnimateEarningOfReward(Action? onDone)
        {
            flown.Add(charges);
            if (reports) onDone?.Invoke();
        }
    }
}
