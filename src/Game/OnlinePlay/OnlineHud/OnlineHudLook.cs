using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Between the players the stake and the clocks, beside them what they say; at the right the way to the chat; on the board's upper
/// frame who watches.
/// </summary>
public static class OnlineHudLook
{
    private const float CardWidth = 202, CardHeight = 208, OpponentTop = 14, PlayerFoot = 16;

    /// <param name="isWatching">The player sits at neither side.</param>
    /// <param name="isBlitz">Each side has one clock for the whole game.</param>
    public static ScreenObject Build(bool isWatching, bool isBlitz)
    {
        var everything = new GroupAlpha();
        var openChat = new GlazedButton { Sign = isWatching ? Signs.Smile : Signs.Chat };
        var chat = isWatching ? PredefinedChat.BuildForSpectator() : PredefinedChat.BuildForPlayer();
        var theirWords = SpeechBubble.Build("OpponentSays", At.Top, new(118, -92), new(250, -130), new(At.TopLeft, 212, -50));
        var ownWords = SpeechBubble.Build("PlayerSays", At.Bottom, new(118, 150), new(250, 90), new(At.BottomLeft, 212, 98));
        var reactions = new ScreenObject("Reactions") { Place = (At.Bottom, 0, 40, 1, 1) };
        var cooldown = new BoardSwitchCooldown();
        var boardSwitcher = new BoardSwitcher
        {
            Limiter = cooldown.Limiter, OwnBubble = ownWords.GetComponent<SpeechBubble>()!,
            OpponentBubble = theirWords.GetComponent<SpeechBubble>()!,
        };
        var pickers = isWatching ? null : CollectableGamePanelContainer.Build(boardSwitcher);
        return new ScreenObject("OnlineHUD")
        {
            Components =
            [
                new ScreenCanvas { Depth = GameHudLook.Depth + 1 }, everything, cooldown, cooldown.Limiter, boardSwitcher,
                new OnlineHud { Everything = everything, OpenChatButton = openChat, Chat = chat.GetComponent<PredefinedChat>()! },
                new TableChatDisplay
                {
                    PlayerOneBubble = ownWords.GetComponent<SpeechBubble>()!, PlayerTwoBubble = theirWords.GetComponent<SpeechBubble>()!,
                    ReactionSpawnPoint = reactions.Transform,
                },
            ],
            Children =
            [
                new ScreenObject("OverTable")
                {
                    Components = [new AroundTable { Part = TablePart.Over }],
                    Children =
                    [
                        Spectators(), reactions, new ArenaPointsPanel(new()).Build(),
                        new TournamentPointsPanel(new Label { Style = Theme.Round(16), Alignment = At.Center }).Build(),
                        .. isWatching ? (ScreenObject[])[] : [WinByDefault()],
                    ],
                },
                new ScreenObject("Players")
                {
                    Components = [GameHudLook.LeftColumn()],
                    Children =
                    [
                        Stake(isBlitz), isBlitz ? Clocks() : TurnBar(),
                        Unplugged(controller: 1, At.Top, -OpponentTop - 84, new(At.TopLeft, 32, -54)),
                        Unplugged(controller: 0, At.Bottom, PlayerFoot + CardHeight - 124, new(At.BottomLeft, 32, 54)),
                        TableFriends.Build(OpponentTop, PlayerFoot + CardHeight), theirWords, ownWords,
                    ],
                },
                new ScreenObject("Actions")
                {
                    Components = [GameHudLook.RightColumn()],
                    Children =
                    [
                        new ScreenObject("Chat") { Place = (At.Top, 0, -90, 56, 56), Components = [openChat, new TallPlace(At.TopRight, -106, -18) { Low = new(At.Top, -29, -18) }] },
                        .. pickers is null ? [] : OwnActions(pickers.GetComponent<CollectableGamePanelContainer>()!),
                    ],
                },
                chat,
                .. pickers is null ? (ScreenObject[])[] : [pickers],
            ],
        };
    }

    private static ScreenObject[] OwnActions(CollectableGamePanelContainer pickers)
    {
        var dice = DiceGameButton.Build(pickers);
        return [dice, AutoRollCloud(dice.GetComponent<DiceGameButton>()!), NoCharges()];
    }

    /// <summary>In a blitz game it makes room for the clocks.</summary>
    private static ScreenObject Stake(bool isSmall)
    {
        var amount = Writing.Line("", Theme.Round(isSmall ? 26 : 32), At.Center);
        var glints = Glints.Around(radius: 74, count: 9);
        glints.Active = false;
        float niche = isSmall ? 76 : 104;
        return new ScreenObject("Stake")
        {
            Place = (At.Center, 0, isSmall ? 0 : 10, CardWidth, niche + (isSmall ? 62 : 80)),
            Components =
            [
                new StakeDisplay { BetAmountText = amount, BetDoublingParticles = glints },
                new TallPlace(At.TopLeft, 284, isSmall ? -76 : -48) { Size = new(146, 46), Low = new(At.Center, 0, isSmall ? 1 : 14) { Size = new(146, 46) } },
            ],
            Children =
            [
                new ScreenObject("Niche")
                {
                    Place = (At.Top, 0, 0, niche, niche * 1.08f),
                    Components = [new Niche { TakesPointer = false }, TallPlace.InBoth(At.TopLeft, 22, 0, scale: 42 / niche)],
                    Children =
                    [
                        new ScreenObject("Coins")
                        {
                            Place = (At.Bottom, 0, niche * 0.1f, niche * 0.7f, niche * 0.66f), Components = [new CoinHeap()],
                        },
                        glints,
                    ],
                },
                new ScreenObject("Word")
                {
                    Place = (At.Bottom, 0, isSmall ? 30 : 40, CardWidth, 22),
                    Components = [Writing.Line(LocText.BET_LABEL, Theme.Note, At.Center), TallPlace.InBoth(At.BottomLeft, 96, 25, new(100, 20))],
                },
                new ScreenObject("Amount")
                {
                    Place = (At.Bottom, 0, 0, CardWidth, isSmall ? 32 : 42),
                    Components = [amount, TallPlace.InBoth(At.BottomLeft, 96, 0, new(100, 26))],
                },
            ],
        };
    }

    private static ScreenObject TurnBar()
    {
        var timer = new PlayerTurnCountdownTimer
        {
            YourTurnBar = new() { Alpha = 0 }, SoftTimeOutBar = new() { Tone = Theme.Sea },
            HardTimeOutBar = new() { Tone = Theme.Terracotta },
        };
        return new ScreenObject("TurnBar")
        {
            Place = (At.Bottom, 0, PlayerFoot + CardHeight + 14, CardWidth - 24, 12),
            Components = [timer, timer.YourTurnBar, new TallPlace(At.BottomLeft, 108, 30)],
            Children =
            [
                new ScreenObject("Turn") { Fill = new(0), Components = [timer.SoftTimeOutBar] },
                new ScreenObject("Reserve") { Active = false, Fill = new(0), Components = [timer.HardTimeOutBar] },
            ],
        };
    }

    private static ScreenObject Clocks()
    {
        var (own, ownPlace) = Clock(At.Bottom, PlayerFoot + CardHeight + 14, new(At.BottomLeft, 108, 5) { Low = new(At.Bottom, 0, PlayerFoot + CardHeight + 4) { Size = new(148, 36) } });
        var (theirs, theirPlace) = Clock(At.Top, -OpponentTop - CardHeight - 12, new(At.TopLeft, 286, -6) { Low = new(At.Top, 0, -OpponentTop - CardHeight - 4) { Size = new(148, 36) } });
        return new ScreenObject("Clocks")
        {
            Fill = new(0), Components = [new BlitzTimerView { Clocks = [own, theirs] }], Children = [ownPlace, theirPlace],
        };

        static (BlitzTimerView.Clock, ScreenObject) Clock(Vector2 at, float y, TallPlace tall)
        {
            var time = Writing.Line("", Theme.Round(26, SKColors.White), At.Center);
            var marker = new SignGraphic { Sign = Signs.Clock, Ink = SKColors.White };
            return (new(time, marker), new ScreenObject("Clock")
            {
                Place = (at, 0, y, 148, 44), Components = [new Panel(), tall],
                Children =
                [
                    new ScreenObject("Running") { Place = (At.Left, 12, 0, 24, 24), Components = [marker] },
                    new ScreenObject("Time") { Fill = new(38, 0, 12, 0), Components = [time] },
                ],
            });
        }
    }

    /// <summary>At the lower left of a player's portrait, for level and flag stand above.</summary>
    private static ScreenObject Unplugged(int controller, Vector2 at, float y, TallPlace tall)
    {
        var group = new FadeInOut();
        return new ScreenObject("Connection")
        {
            Place = (at, -72, y, 40, 40), Components = [new DisconnectedIcon { ControllerIndex = controller, Icon = group }, tall],
            Children =
            [
                new ScreenObject("Disconnected")
                {
                    Active = false, Fill = new(0), Components = [new GroupAlpha(), group, new Painted { Draw = PaintNoSignal, Reach = 8 }],
                },
            ],
        };
    }

    private static void PaintNoSignal(SKCanvas canvas, SKSize size)
    {
        using var disc = Shape.Circle(size.Width / 2, size.Height / 2, size.Width / 2);
        canvas.Drop(disc, 2, 2, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(disc, Theme.Terracotta);
        canvas.Sign(
            "M3.5 9.5 Q12 2.5 20.5 9.5 M7 13.5 Q12 9.5 17 13.5 M12 18 H12.01 M19 4 L5 20", size.Width / 2, size.Height / 2, SKColors.White,
                26);
    }

    /// <summary>On the board's lower frame: the player may still have a turn to play, and must see dice and bar.</summary>
    private static ScreenObject WinByDefault()
    {
        var countdown = new DisconnectedRemainingTimeoutText
        {
            Fade = new() { Alpha = 0 }, Text = Writing.Line("", Theme.Round(22, Theme.TerracottaDeep), At.Right),
        };
        var header = Writing.Line(LocText.GAMESCENE_INFO_HEADER_OPONENT_DISCONNECTED, Theme.Body, At.Left);
        return new ScreenObject("WinByDefault")
        {
            Place = (At.Bottom, -48, -6, 560, 40), Components = [countdown, TallPlace.InBoth(At.Bottom, 0, -12, new(560, 34))],
            Children =
            [
                new ScreenObject("Countdown")
                {
                    Active = false, Fill = new(0), Components = [countdown.Fade, new Panel { Radius = 20 }, new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Header") { Place = (At.Left, 22, 0, 320, 26), Components = [header] },
                        new ScreenObject("Seconds") { Place = (At.Right, -22, 0, 190, 32), Components = [countdown.Text] },
                    ],
                },
            ],
        };
    }

    private static ScreenObject Spectators()
    {
        var count = new SpectatorCount { Group = new(), SpectatorListButton = new() { Sign = Signs.Eye } };
        return new ScreenObject("Spectators")
        {
            Place = (At.Top, -48, 8, 84, 40), Components = [count, new TallPlace(At.Top, -48, 10) { Size = new(84, 50) }],
            Children =
            [
                new ScreenObject("Watching")
                {
                    Active = false, Fill = new(0), Components = [new GroupAlpha(), count.Group, count.SpectatorListButton],
                    Children = [FingerRoom.Around(84, 40)],
                },
            ],
        };
    }

    /// <summary>Points at the switch.</summary>
    private static ScreenObject AutoRollCloud(DiceGameButton diceButton)
    {
        var (group, hide) = (new GroupAlpha { Alpha = 0 }, new Button { TakesFocus = false });
        var cloud = Cloud("AutoRollTip", LocText.AUTO_ROLL_TIP, new(300, 84), group, hide, isMirrored: false);
        var tip = new ScreenObject("Tip")
        {
            Place = (At.Bottom, -64, 340, 0, 0),
            Components =
            [
                new AutoRollTip { CanvasGroup = group, CloudTransform = cloud.Rect, HideButton = hide, DiceButton = diceButton },
                new TallPlace(At.BottomRight, -274, 116),
            ],
            Children = [cloud],
        };
        return tip;
    }

    private static ScreenObject NoCharges()
    {
        var (group, hide) = (new GroupAlpha { Alpha = 0 }, new Button { TakesFocus = false });
        var cloud = Cloud("NoCharges", LocText.NOTIFICATION_DICE_MAIN_MENU_OUT_OF_CHARGES, new(300, 84), group, hide, isMirrored: true);
        return new ScreenObject("Charges")
        {
            Place = (At.Center, -80, 30, 0, 0),
            Components = [new NoChargesMessage { Message = cloud.Rect, CanvasGroup = group, Button = hide }, new TallPlace(At.BottomRight, -292, 74)],
            Children = [cloud],
        };
    }

    /// <summary>Grows from its tip at the right. One that is shown mirrored is built the other way round, all but its words.</summary>
    private static ScreenObject Cloud(string name, string text, Vector2 size, GroupAlpha group, Button hide, bool isMirrored)
    {
        var words = new Label
        {
            Text = text, Style = Theme.Plain(17, Theme.Ink), Alignment = At.Center, MaxLines = 3, BestFit = true,
            SmallestSize = Theme.SmallestLetters,
        };
        var tip = isMirrored ? At.Left : At.Right;
        return new ScreenObject(name)
        {
            Active = false, Rect = { AnchorMin = At.Center, AnchorMax = At.Center, Pivot = tip, Hub = tip, SizeDelta = size },
            Components = [group, new SpeechBubbleGraphic { Tip = tip }, hide],
            Children =
            [
                new ScreenObject("Words")
                {
                    Fill = new(18, 8), Rect = { LocalScale = new(isMirrored ? -1 : 1, 1, 1) }, Components = [words],
                },
            ],
        };
    }
}
