using System.Numerics;
using Board;
using Engine;
using Externals;
using SkiaSharp;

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

    /// <summary>All of it, with the pause menu.</summary>
    public static SceneObject Build()
    {
        var opponent = new PlayerPanel("Opponent", At.Top, -14);
        var player = new PlayerPanel("Player", At.Bottom, 16);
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
                                HomeCount(ControllerDirection.REVERSED, 0.73f), HomeCount(ControllerDirection.FORWARD, 0.285f),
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

    public static AroundTable LeftColumn() => new() { Part = TablePart.LeftOf, Narrowest = 218, Widest = 260 };

    public static AroundTable RightColumn() => new() { Part = TablePart.RightOf, Narrowest = 112, Widest = 140 };

    /// <summary>Games on the device are played for the wreath.</summary>
    private static ScreenObject Honour() => new("Honour")
    {
        Place = (At.Center, 0, 0, 104, 112), Components = [new Niche { TakesPointer = false }],
        Children =
        [
            new ScreenObject("Wreath") { Place = (At.Center, 0, -8, 70, 70), Components = [new WreathGraphic { TakesPointer = false }] },
        ],
    };

    /// <summary>At the inner end of a tray, which fills from the other.</summary>
    private static ScreenObject HomeCount(ControllerDirection home, float height)
    {
        var number = new Label
        {
            Style = Theme.Round(20) with { Color = SKColors.White, Outline = new(Theme.SeaDeep, 4) }, Alignment = At.Center,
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
        var group = new GroupAlpha { Alpha = 0, BlocksPointer = false };
        return new ScreenObject("YourTurn")
        {
            Components = [new ScreenCanvas { Depth = ReminderDepth }, group, new MyTurnIndicatorPanel { CanvasToBlink = group }],
            Children =
            [
                new ScreenObject("Glow") { Fill = new(0), Components = [new EdgeGlow { TakesPointer = false }] },
                new ScreenObject("Arrow")
                {
                    Place = (At.Bottom, 0, 6, 48, 48),
                    Components =
                    [
                        new SignGraphic { Sign = Signs.Down, Ink = Theme.Sea.Tint(0.4f), Weight = 4 }, new HighlightingArrowAnimation(),
                    ],
                },
            ],
        };
    }
}
