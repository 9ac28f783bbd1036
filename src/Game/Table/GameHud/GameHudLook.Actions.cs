using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public static partial class GameHudLook
{
    private const float DieSize = 38, DieStep = 46;

    /// <summary>The column of what can be done. Roll and Done are the next thing to do, and so stand in the same place.</summary>
    private sealed class Actions
    {
        private readonly GlazedButton
            pause = new() { Sign = Signs.Pause },
            undo = new() { Sign = Signs.Undo },
            doubling = new() { Kind = ButtonKind.Terracotta },
            done = new() { Sign = Signs.Done, Kind = ButtonKind.Lemon },
            roll = new() { Sign = Signs.Die, Kind = ButtonKind.Lemon };
        private readonly HudPart undoRoot = new(), doneRoot = new(), rollRoot = new(), doubleRoot = new();
        private readonly ButtonCountdownClick countdown;
        private readonly GroupAlpha autoRollPanel = new();
        private readonly Switch autoRoll = new();
        private readonly ScreenObject coffee = new("Coffee")
        {
            Place = (At.Center, 0, 68, 72, 72), Components = [new Coffee { TakesPointer = false }, new TallPlace(At.BottomRight, -342, 94) { Low = TallPlace.FoldedAway() }],
        };

        public Actions()
        {
            const int DoneAtCorner = 2;
            bool isDoneAtCorner = FirebaseRemote.Int(FirebaseRemoteKeys.DoneAndUndoButtonPosVariant, DoneAtCorner) == DoneAtCorner;
            var timeToRoll = new CountdownEdge();
            countdown = new ButtonCountdownClick { CountdownFill = timeToRoll };
            var (ownDice, ownSide) = DiceList("Dice", At.Bottom, 336, new(At.BottomRight, -242, 112));
            var (theirDice, theirSide) = DiceList("OpponentsDice", At.Top, -172, new(At.TopRight, -192, -32) { Low = new(At.Top, 0, -98) { Scale = 0.9f } });
            DiceRollList = new DiceRollList
            {
                Player = ownSide, Opponent = theirSide, FadeDuration = 0.25f, DoubleRollSound = GameSounds.Named("TwoMoreDice"),
            };
            Root = new ScreenObject("Actions")
            {
                Components = [RightColumn()],
                Children =
                [
                    new ScreenObject("Pause") { Place = (At.Top, 0, -18, 56, 56), Components = [pause, new TallPlace(At.TopRight, -40, -18) { Low = new(At.Top, 29, -18) }] },
                    theirDice,
                    coffee,
                    new ScreenObject("AutoRoll")
                    {
                        Place = (At.Bottom, 0, 292, 116, 64), Components = [autoRollPanel, new TallPlace(At.BottomRight, -242, 68)],
                        Children =
                        [
                            new ScreenObject("AutoRollSwitch")
                            {
                                Place = (At.Top, 0, 0, 56, 32), Components = [autoRoll],
                                Children = [Caption(LocText.AUTO_ROLL_TOGGLE_LABEL)],
                            },
                        ],
                    },
                    ownDice,
                    Action("Undo", isDoneAtCorner ? 160 : 12, 72, undo, LocText.UNDO_BUTTON, undoRoot),
                    Action("Doubling", 160, 72, doubling, LocText.DOUBLE_BUTTON, doubleRoot),
                    Action("Done", isDoneAtCorner ? 12 : 136, 92, done, LocText.DONE_BUTTON, doneRoot),
                    Action("Roll", 12, 92, roll, LocText.ROLL_BUTTON, rollRoot, countdown, new ScreenObject("TimeToRoll")
                    {
                        Place = (At.Top, 0, CountdownEdge.Reach, 92 + (2 * CountdownEdge.Reach), 92 + (2 * CountdownEdge.Reach) + ButtonFace.Rise),
                        Components = [timeToRoll],
                    }),
                ],
            };
            TutorialFilterTag.Put(pause, TutorialTags.PAUSE_MENU_BUTTON_TAG);
            TutorialFilterTag.Put(undo, TutorialTags.UNDO_BUTTON_TAG);
            TutorialFilterTag.Put(done, TutorialTags.DONE_BUTTON_TAG);
            TutorialFilterTag.Put(roll, TutorialTags.ROLL_BUTTON_TAG);
        }

        public ScreenObject Root { get; }

        public DiceRollList DiceRollList { get; }

        public HUD ToHud(
            GroupAlpha everything, PlayerPanel player, PlayerPanel opponent, (GroupAlpha, Bubble) info, SceneObject honour) => new()
            {
                DoubleButton = doubling, DoubleButtonRoot = doubleRoot, Honour = honour, Ornament = coffee,
                Everything = everything, PlayerOne = player.UI, PlayerTwo = opponent.UI,
                RollButton = roll, DoneButton = done, UndoButton = undo, PauseMenuButton = pause,
                RollButtonRoot = rollRoot, DoneButtonRoot = doneRoot, UndoButtonRoot = undoRoot,
                RollCountdownClick = countdown, AutoRollPanel = autoRollPanel, AutoRollToggle = autoRoll,
                DiceRollList = DiceRollList, StartText = info,
            };

        /// <summary>A large button with its name below, hidden at first.</summary>
        private static ScreenObject Action(
            string name, float y, float size, GlazedButton button, string text, HudPart root,
            Component? countdown = null, ScreenObject? around = null) =>
            new(name)
            {
                Active = false, Place = (At.Bottom, 0, y, 116, size + 36), Rect = { Hub = new Vector2(0.5f, 0.64f) },
                Components = [root, new TallPlace(At.BottomRight, y < 100 ? -56 : 58 - ActionsWidth, 12)],
                Children =
                [
                    .. around is null ? (ScreenObject[])[] : [around],
                    new ScreenObject("Button")
                    {
                        Place = (At.Top, 0, 0, size, size), Components = countdown is null ? [button] : [button, countdown],
                        Children = [Caption(text)],
                    },
                ],
            };

        /// <summary>Belongs to what it names: who presses the word presses the button. It may take a second line.</summary>
        private static ScreenObject Caption(string text) => new("Name")
        {
            Rect =
            {
                AnchorMin = At.Bottom, AnchorMax = At.Bottom, Pivot = At.Top, AnchoredPosition = new(0, -12), SizeDelta = new(116, 36),
            },
            Components =
            [
                new Label
                {
                    Text = text, Style = Theme.Caption with { LineHeight = 0.85f }, Alignment = At.Top, MaxLines = 2, BestFit = true,
                    SmallestSize = Theme.SmallestLetters,
                },
            ],
        };

        /// <summary>Two dice side by side; the others of a double stand close below them.</summary>
        private static (ScreenObject Root, DiceRollList.Side Side) DiceList(string name, Vector2 at, float middle, TallPlace tall)
        {
            var group = new GroupAlpha { Alpha = 0, BlocksPointer = false };
            var badge = new GroupAlpha { Alpha = 0 };
            var items = new DiceRollListItem[4];
            for (int i = 0; i < items.Length; i++)
                items[i] = new DiceRollListItem
                {
                    RollNumber = new DieGraphic(), ConsumedColor = SKColors.White.Mix(Theme.InkSoft, 0.5f).Alpha(0.4f),
                };
            return (new ScreenObject(name)
            {
                Active = false,
                Rect = { AnchorMin = at, AnchorMax = at, AnchoredPosition = new(0, middle), SizeDelta = new(DieStep * 2, DieStep) },
                Components = [group, tall],
                Children =
                [
                    .. items.Select((item, i) => new ScreenObject("Die")
                    {
                        Active = false, Place = (At.Center, DieStep * ((i % 2) - 0.5f), -(DieSize + 4) * (i / 2), DieSize, DieSize),
                        Components = [item, item.RollNumber],
                    }),
                    new ScreenObject("Double")
                    {
                        Place = (At.Center, 34, 20, 40, 26), Components = [badge, new Badge { Text = "×2" }],
                    },
                ],
            }, new DiceRollList.Side(group, items, badge));
        }
    }
}
