using System.Numerics;
using Board;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// What stands round the table. To its left the players, the opponent above; to its right what can be done, the next thing at
/// the foot. No part of it lies over the board for the pointer.
/// </summary>
public static partial class GameHudLook
{
    /// <summary>Above the table, below all dialogs.</summary>
    public const float Depth = 0, PauseMenuDepth = 10;

    /// <summary>Above all dialogs.</summary>
    private const float ReminderDepth = 1000;

    /// <summary>
    /// Below a tall window's board, so far from its right edge stand "Roll" and "Done", and beside them "Double" and "Undo". The player's hand
    /// waits there, and nothing that others send has an answer in their place.
    /// </summary>
    public const float ActionsWidth = 210;

    private static readonly Vector2 FlatCard = new(200, 88);

    /// <summary>All of it, with the pause menu.</summary>
    public static SceneObject Build()
    {
        var opponent = new PlayerPanel("Opponent", At.Top, -14, new(At.TopLeft, 108, -6) { Size = FlatCard });
        var player = new PlayerPanel("Player", At.Bottom, 16, new(At.BottomLeft, 108, 54) { Size = FlatCard });
        var actions = new Actions();
        // Narrow enough to leave both players' dice in sight.
        var infoText = new Bubble { Style = Theme.Round(24), MaxWidth = 330 };
        var info = new GroupAlpha { BlocksPointer = false };
        var everything = new GroupAlpha();
        var honour = Honour();
        return new SceneObject("Interface")
        {
            Children =
            [
                new ScreenObject("HUD")
                {
                    Components =
                    [
                        new ScreenCanvas { Depth = Depth },
                        everything,
                        actions.DiceRollList,
                        actions.ToHud(everything, player, opponent, (info, infoText), honour),
                        new PipCountDisplay
                        {
                            ForwardPipCount = player.PipCount, ReversedPipCount = opponent.PipCount,
                            ForwardPipWord = player.PipWord, ReversedPipWord = opponent.PipWord,
                            Surroundings = [player.Pips, opponent.Pips],
                        },
                        PipCountChange(player, opponent),
                        new TurnSounds
                        {
                            DoneSound = GameSounds.Named("TurnDone"), OpponentDoneSound = GameSounds.Named("OpponentTurnDone"),
                        },
                        new DiceBlockCheck
                        {
                            BlockedSound = GameSounds.Named("Blocked"), OpponentBlockedSound = GameSounds.Named("OpponentBlocked"),
                        },
                    ],
                    Children =
                    [
                        new ScreenObject("Players")
                        {
                            Components = [LeftColumn()],
                            Children = [opponent.Root, honour, player.Root],
                        },
                        actions.Root,
                        new ScreenObject("OverTable")
                        {
                            Components = [new AroundTable { Part = TablePart.Over }],
                            Children =
                            [
                                HomeCount(ControllerDirection.REVERSED, 0.979f), HomeCount(ControllerDirection.FORWARD, 0.024f),
                                Info(info, infoText),
                            ],
                        },
                    ],
                },
                PauseMenuLook.Build(PauseMenuDepth),
                Reminder(),
            ],
        };
    }

    public static AroundTable LeftColumn() => new() { Part = TablePart.LeftOf, Narrowest = TableArrangement.LeftColumn, Widest = 260 };

    public static AroundTable RightColumn() => new() { Part = TablePart.RightOf, Narrowest = TableArrangement.RightColumn, Widest = 140 };

    /// <summary>Games on the device are played for the wreath.</summary>
    private static ScreenObject Honour() => new("Honour")
    {
        Place = (At.Center, 0, 0, 104, 112), Components = [new Niche { TakesPointer = false }, TallPlace.InBoth(At.Center, 0, 0, scale: 0)],
        Children =
        [
            new ScreenObject("Wreath") { Place = (At.Center, 0, -8, 70, 70), Components = [new WreathGraphic { TakesPointer = false }] },
        ],
    };

    /// <summary>On the rail before a tray, which has no room left once it is full.</summary>
    private static ScreenObject HomeCount(ControllerDirection home, float height)
    {
        var number = new Label
        {
            Style = Theme.Round(20) with { Color = SKColors.White, Outline = new(Theme.SeaDeep, 9) }, Alignment = At.Center,
            TakesPointer = false,
        };
        return new($"{home} home")
        {
            Rect = { AnchorMin = new(0.923f, height), AnchorMax = new(0.923f, height), SizeDelta = new(44, 28) },
            Components = [number, new GameCheckerStackCount { Home = home, CheckerCount = number }],
        };
    }

    /// <summary>Over the bar, with a player's dice on either side.</summary>
    private static ScreenObject Info(GroupAlpha group, Bubble text)
    {
        var bar = new Vector2(BoardPlan.BarMiddle / BoardPlan.Width, 0.5f);
        return new("Info") { Active = false, Rect = { AnchorMin = bar, AnchorMax = bar }, Components = [group, text] };
    }

    private static ScreenObject Reminder()
    {
        GroupAlpha group = new() { Alpha = 0, BlocksPointer = false }, words = new() { Alpha = 0, BlocksPointer = false };
        var seconds = Writing.Line("", Theme.Round(22), At.Center);
        var time = new ScreenObject("Seconds") { Components = [seconds, new LayoutElement { PreferredWidth = 38 }] };
        return new ScreenObject("YourTurn")
        {
            Components =
            [
                new ScreenCanvas { Depth = ReminderDepth, LeastScale = 0.8f },
                new MyTurnIndicatorPanel { CanvasToBlink = group, Words = words, Seconds = seconds, Sound = GameSounds.Named("TurnReminder") },
            ],
            Children =
            [
                new ScreenObject("Glow") { Fill = new(0), Components = [group, new EdgeGlow { TakesPointer = false }] },
                new ScreenObject("Words")
                {
                    // Flat enough to leave the buttons of a full-height panel, such as a chat's, in sight.
                    Place = (At.Top, 0, -4, 0, 40),
                    Components =
                    [
                        words, new Panel { Radius = 20, TakesPointer = false }, new SizeFitter { Width = FitMode.Preferred },
                        new RowLayout { Padding = new(20, 0, 14, 0), Spacing = 8, Alignment = At.Center }, new ReadingOrder(),
                        new HighlightingArrowAnimation(),
                    ],
                    Children = [new ScreenObject("Turn") { Components = [Writing.Line(LocText.YOUR_TURN, Theme.Round(20))] }, time],
                },
            ],
        };
    }
}
