using System.Numerics;
using Engine;
using Externals;

namespace Game;

public static partial class GameHudLook
{
    private static PipCountChangeDisplay PipCountChange(PlayerPanel player, PlayerPanel opponent) => new()
    {
        TextTemplate = new(static () => new ScreenObject("Change")
        {
            Place = (At.Center, 0, 0, 40, 24), Components = [Change(At.Left)],
            Children = [new ScreenObject("Sign") { Place = (At.Left, -12, 0, 12, 24), Components = [Change(At.Center)] }],
        }),
        ForwardParent = player.PipChange.Rect, ReverseParent = opponent.PipChange.Rect,
        // Green is good for the player, red is not; that the other one gets on is only to be expected.
        DecreasePipColor = Theme.LeafDeep, IncreasePipColor = Theme.TerracottaDeep,
        OpponentIncreasePipColor = Theme.LeafDeep, OpponentDecreasePipColor = Theme.SeaDeep,
        YOffset = 10,
    };

    private static Label Change(Vector2 alignment) =>
        new() { Style = Theme.Round(18, SkiaSharp.SKColors.White), Alignment = alignment, Wrap = false, TakesPointer = false };

    private sealed class PlayerPanel
    {
        public PlayerPanel(string name, Vector2 at, float y, TallPlace tall)
        {
            var card = new PlayerCard();
            var checker = new CheckerGraphic { TakesPointer = false };
            var seconds = new Label { Style = Theme.Round(18), Alignment = At.Center, Wrap = false };
            var reserve = new Label { Style = Theme.Round(24, Theme.TerracottaDeep), Alignment = At.Center, Wrap = false };
            UI = new PlayerUI { Card = card, Checker = checker, SoftTimeoutText = seconds, ReserveText = reserve };
            PipChange = new ScreenObject("Change") { Place = (At.BottomRight, 11, 3, 40, 24) };
            var word = new ScreenObject("Word") { Components = [PipWord] };
            var pips = new RowLayout { Spacing = 8, Alignment = At.Center };
            // In a tall window the change of the pips shows up where the seconds stand.
            GivesWay[] modest = [new(seconds, PipChange) { Enabled = false }, new(reserve, PipChange) { Enabled = false }];
            tall.Changed += isTall =>
            {
                (card.IsFlat, word.Active) = (isTall, !isTall);
                foreach (var text in modest) text.Enabled = isTall;
            };
            Root = new ScreenObject(name)
            {
                Place = (at, 0, y, 202, 208), Components = [card, UI, tall],
                Children =
                [
                    new ScreenObject("Pips")
                    {
                        Place = (At.Bottom, 0, 10, 180, 30),
                        Components =
                        [
                            Pips, pips, new ReadingOrder(), new StepsAside(pips, 54),
                            new TallPlace(At.BottomLeft, 122, 8) { Size = new(70, 30) },
                        ],
                        Children =
                        [
                            new ScreenObject("Checker") { Components = [checker, new LayoutElement { PreferredWidth = 20, PreferredHeight = 20 }] },
                            new ScreenObject("Count") { Components = [PipCount] },
                            word,
                        ],
                    },
                    PipChange,
                    new ScreenObject("Seconds")
                    {
                        Place = (At.TopRight, -10, -10, 40, 28), Components = [seconds, modest[0], new TallPlace(At.BottomRight, -4, 38)],
                    },
                    new ScreenObject("ReserveSeconds")
                    {
                        Active = false, Place = (At.TopRight, -10, -10, 40, 28), Components = [reserve, modest[1], new TallPlace(At.BottomRight, -4, 38)],
                    },
                ],
            };
        }

        public ScreenObject Root { get; }

        public PlayerUI UI { get; }

        public GroupAlpha Pips { get; } = new() { Alpha = 0 };

        public Label PipWord { get; } = Writing.Line("", Theme.Note);

        public Label PipCount { get; } = Writing.Line("", Theme.Round(22, SkiaSharp.SKColors.White));

        public ScreenObject PipChange { get; }
    }
}
