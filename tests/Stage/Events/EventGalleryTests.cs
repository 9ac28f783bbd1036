using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;
using static DataMainServer.GameEvents.GameEventId;

namespace Tests.Stage.Events;

public sealed class EventGalleryTests
{
    [Theory]
    [InlineData(VALENTINES_HEART_COLLECTION, 7)]
    [InlineData(CHRISTMAS_CANDYCANE_COLLECTION, 20)]
    [InlineData(EASTER_EGG_COLLECTION, 3)]
    [InlineData(DICE_MADNESS_COLLECTION, 2700)]
    [InlineData(LUCKY_SEVEN_COLLECTION, 70)]
    [InlineData(DOUBLE_BLAST_COLLECTION, 900)]
    [InlineData(DICE_MADNESS_COLLECTION, 2700, SupportedLanguages.Arabic)]
    public void A_collecting_event(GameEventId kind, int points, string language = SupportedLanguages.English)
    {
        using var stage = EventStage.During(kind, language: language, prepare: (server, me) =>
        {
            server.Collect(me.Id, kind, points);
            if (kind != CHRISTMAS_CANDYCANE_COLLECTION && kind != DICE_MADNESS_COLLECTION && kind != DOUBLE_BLAST_COLLECTION)
                me.Send(new DataMainServer.CollectForRewardsEvent.ClaimRewardReq { GameEvent = kind, RewardStage = 0 });
        });
        stage.Open<UniversalEventDialog>(kind);
        Save(stage, $"{kind}-{language}".ToLowerInvariant());
    }

    [Fact]
    public async Task The_menu_and_the_ladder_of_a_hot_board()
    {
        await MenuArt.Prepare();
        using var stage = EventStage.During(HOT_BOARD, static (server, me) =>
        {
            foreach (bool wins in (bool[])[true, true, true, true, false, true, true])
            {
                server.FinishGame(me.Id, wins);
                if (wins) me.Send(new DataMainServer.HotBoard.ClaimWinReq { BetCoins = 50 });
            }
        });
        Save(stage, "hot-board-menu");
        stage.Tap("HotBoardInfo");
        stage.Shown<HotBoardInfoDialog>();
        Save(stage, "hot-board", after: 2);
    }

    /// <summary>The same corner on an ordinary day and during an event. Its parts ask the calendar themselves.</summary>
    [Theory]
    [InlineData(null, "ordinary")]
    [InlineData(VALENTINES_HEART_COLLECTION, "hearts")]
    public void A_corner_that_follows_the_calendar(GameEventId? today, string name)
    {
        using var stage = new OnlineStage(level: 12, prepare: (server, _) =>
        {
            if (today is not { } kind) return;
            server.Begin(kind);
            server.Begin(IAPOFFER_BREAKTHEBANK_V1);
        });
        stage.CloseAll();
        ScreenObject hearts = Niche(EventTheme.Hearts.Emblem), canes = Niche(EventTheme.CandyCanes.Emblem), usual = Niche(Things.Calendar);
        var offer = new SpecialOfferButton { OpenOfferDialogOnClick = false };
        stage.Show(new ScreenObject("Corner")
        {
            Place = (At.Center, 0, 0, 620, 200),
            Components =
            [
                new Panel { Radius = Theme.DialogRadius },
                new GameEventSelectVariant
                {
                    EventsToInstances = [(VALENTINES_HEART_COLLECTION, hearts), (CHRISTMAS_CANDYCANE_COLLECTION, canes)], DefaultInstance = usual,
                },
            ],
            Children =
            [
                hearts, canes, usual,
                new ScreenObject("Advert")
                {
                    Place = (At.Center, 20, 0, 260, 130),
                    Components =
                    [
                        new GameEventSpawnTemplate
                        {
                            ForEvent = VALENTINES_HEART_COLLECTION, Template = new Template<AdvertCard>(EventAdverts.Hearts), FillParentAfterSpawning = true,
                        },
                    ],
                },
                new ScreenObject("CalmDay")
                {
                    Place = (At.Center, 20, 0, 260, 130),
                    Components = [Notice.Text(LocText.EVENTS_COMING_SOON_NOTE), new GameEventDisableSceneObject { ForEvent = VALENTINES_HEART_COLLECTION }],
                },
                new ScreenObject("CornerOffer")
                {
                    Place = (At.Right, -50, 0, 70, 76),
                    Components =
                    [
                        new OfferButton { Picture = new ThingGraphic { Thing = Wares.Chest }, Tone = Theme.Bloom, Caption = { Text = LocText.BONUS } },
                        offer, new GameEventOfferButtonStandalone(IAPOFFER_BREAKTHEBANK_V1, offer),
                    ],
                },
            ],
        });
        Save(stage, $"corner-{name}");
        Assert.Equal((today is null, today is not null), (stage.See("CalmDay") is not null, stage.See("CornerOffer") is not null));

        static ScreenObject Niche(Thing thing) => new("Niche")
        {
            Place = (At.Left, 32, 0, 130, 144), Components = [new Niche()],
            Children = [new ScreenObject("Thing") { Place = (At.Center, 0, -4, 92, 92), Components = [new ThingGraphic { Thing = thing }] }],
        };
    }

    [Fact]
    public void Every_page()
    {
        using var stage = EventStage.During(DICE_MADNESS_COLLECTION, static (server, me) =>
        {
            foreach (var kind in new[] { VALENTINES_HEART_COLLECTION, CHRISTMAS_CANDYCANE_COLLECTION, HOT_BOARD, BOARD_BRAWL })
                server.Begin(kind);
            server.Do((EventCalendar calendar) => calendar.Hold(EASTER_EGG_COLLECTION, start: server.Now.AddHours(5)));
            server.Collect(me.Id, DICE_MADNESS_COLLECTION, 1900);
        });
        Lay("pages", MenuMeasures.Events, EventPages.All.Select(static page => page.Build));
        Lay("adverts", MenuMeasures.Adverts, [
            EventAdverts.Hearts, EventAdverts.CandyCanes, EventAdverts.DiceMadness, EventAdverts.LuckySeven, EventAdverts.DoubleBlast,
            EventAdverts.Vip, EventAdverts.Advent,
        ]);

        void Lay(string name, Vector2 cell, IEnumerable<Func<ScreenObject>> pages)
        {
            var sheet = stage.Services.CreateTree(new Template<ScreenCanvas>(() => new ScreenObject("Sheet")
            {
                Components = [new ScreenCanvas { Depth = 2000 }, new PlasterWall(), new GridLayout { CellSize = cell, Spacing = new(16), Columns = 5 }],
                Children =
                [
                    .. pages.Select(static build =>
                    {
                        var page = build();
                        page.Rect.Stretch();
                        return new ScreenObject("Pager") { Components = [new Panel()], Children = [page] };
                    }),
                ],
            }));
            Save(stage, name);
            sheet.Destroy();
        }
    }

    [Theory]
    [InlineData(BOARD_BRAWL)]
    [InlineData(PEACE_AND_ROLL)]
    public void A_ranked_event_from_qualifying_to_its_reward(GameEventId kind)
    {
        using var stage = EventStage.During(kind);
        string name = $"{kind}".ToLowerInvariant();
        stage.Server.FinishGame(stage.UserId);
        stage.Server.FinishGame(stage.UserId);
        stage.Get<LeaderboardGameEventManager>().TryIncrementQualificationWinCount();
        stage.Open<BoardBrawlMenuDialog>(kind);
        Save(stage, $"{name}-qualifying");
        stage.CloseAll();

        stage.Get<LeaderboardGameEventManager>().TryIncrementQualificationWinCount();
        stage.Exchange();
        stage.Server.Do<Database>(
            db => db.Run($"UPDATE ranked_places SET points = {(kind == BOARD_BRAWL ? 20 : 400)} WHERE user = {stage.UserId}"));
        stage.RestartGame(after: TimeSpan.FromDays(1.5));
        stage.RunUntilMenu();
        stage.CloseAll();
        stage.Open<BoardBrawlMenuDialog>(kind);
        Save(stage, $"{name}-room");
        if (kind == BOARD_BRAWL) return;

        stage.RestartGame(after: TimeSpan.FromDays(2));
        stage.Shown<BoardBrawlRewardsNotificationDialog>();
        Save(stage, $"{name}-reward");
    }

    [Fact]
    public async Task The_way_to_a_board_and_all_that_a_win_brings_at_the_table()
    {
        await MenuArt.Prepare();
        using var stage = EventStage.During(CHRISTMAS_CANDYCANE_COLLECTION, static (server, me) =>
        {
            foreach (var kind in new[] { HOT_BOARD, DICE_MADNESS_COLLECTION }) server.Begin(kind);
            foreach (int betId in (int[])[0, 0, 0, 1, 1, 2, 2, -1])
                server.Do<BoardsForWins>(boards => boards.Count(me.Id, group: 1, betId));
        });
        stage.Tap("BoardInfo");
        stage.Shown<RoomGroupUnlockedDialog>();
        stage.Settle();
        Save(stage, "board-progress");
        stage.CloseAll();

        OnlineGame.Begin(stage, TestGames.AboutToWin(), stage.Get<HotBoardMenu>().HotRoom!.RoomId!).PlayToEnd();
        Save(stage, "win", after: 0.2);
        Save(stage, "win-later", after: 1.3);
    }

    private static void Save(OnlineStage stage, string name, double? after = null)
    {
        if (after is { } seconds) stage.Run(seconds);
        else stage.Settle();
        stage.Save($"gallery/events/{name}");
        Assert.Empty(stage.Errors);
    }
}
