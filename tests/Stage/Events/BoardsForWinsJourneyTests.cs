using DataMainServer.BoardsForWins;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Tests.Stage.Events;

public sealed class BoardsForWinsJourneyTests
{
    private const int Group = 1, Board = 2;

    [Fact]
    public void The_last_win_of_a_group_flies_the_fourth_fragment_and_the_board_can_be_chosen()
    {
        using var stage = WithWins(3, 2, 3, arena: 3);
        stage.Tap("BoardInfo");
        Assert.Equal(ButtonKind.Lemon, stage.Shown<RoomGroupUnlockedDialog>().ContinueButton.Kind);
        stage.Server.NextTable(TestGames.AboutToWin());
        stage.Tap(Translator.T(LocKey.PLAY_FOR_X_COINS_GROUP_UNLOCKED_DIALOG, "1,000"));
        var game = new OnlineGame(stage).RunUntilAnother(former: null, seconds: 60).PlayToEnd();
        stage.AwaitText("FlyingFragment");
        var popout = stage.World.Find<WinOnGroupToUnlockBoardUi>()!;
        Assert.Equal(1, popout.BoardView.CurrentCardsToUnlock);
        stage.RunUntil(() => popout.BoardView.IsDisplayedAsUnlocked, "the fourth fragment");
        Assert.True(popout.IsActive);
        stage.Settle();
        stage.Save("gallery/events/board-won");
        game.Leave();

        stage.CloseAll();
        var boards = stage.Services.Resolve<ISelectableManager>(BoardsCollectablesId);
        boards.ChangeActiveSelectable(Board);
        stage.Exchange();
        Assert.Equal(Board, boards.ActiveSelectableId);
        stage.Tap("BoardInfo");
        stage.AwaitText(LocText.ROOM_GRP_UNLOCKED_DIALOG_YOU_UNLOCKED_THE_BOARD_TXT);
        Assert.NotNull(stage.See(LocText.CONTINUE_BUTTON));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_board_that_was_won_but_not_handed_over_is_claimed_once_at_the_next_sign_in()
    {
        using var stage = WithWins(3, 3, 3, arena: 3);
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Single(stage.Line.Sent<ClaimBoardReq>());
        Assert.True(stage.Services.Resolve<ICollectableManager>(BoardsCollectablesId).IsUnlocked(Board));
    }

    [Fact]
    public void A_cloud_points_at_the_button_once_and_the_arena_comes_after_the_rooms()
    {
        string seen = PopupSpeechCloud.GetPrefsKey(PopupSpeechCloud.Id.BoardForWins);
        using var stage = WithWins(3, 3, 3, arena: 1, prepareDevice: _ => ZuvoPlayerPrefs.DeleteKey(seen));
        stage.AwaitText(LocText.MAINMENU_ONETIME_POPUP_TAP_TO_SEE_PROGRESS_FOR_BOARD);
        stage.Settle();
        stage.Save("gallery/events/board-hint");
        stage.Tap("BoardInfo");
        stage.Shown<RoomGroupUnlockedDialog>().ContinueButton.Click();
        stage.RunUntil(() => stage.Get<ArenaPanel>().IsActive, "the arena");
        Assert.True(ZuvoPlayerPrefs.GetBool(seen));
        Assert.Empty(stage.Errors);
    }

    private static OnlineStage WithWins(int first, int second, int third, int arena, Action<Container>? prepareDevice = null)
    {
        var stage = new OnlineStage(level: 12, coins: 50_000, prepareDevice: prepareDevice, prepare: (server, me) =>
        {
            foreach (var (betId, wins) in new[] { (0, first), (1, second), (2, third), (BoardsForWins.Arena, arena) })
            {
                for (int i = 0; i < wins; i++) server.Do<BoardsForWins>(boards => boards.Count(me.Id, Group, betId));
            }
        });
        stage.CloseAll();
        return stage;
    }
}
