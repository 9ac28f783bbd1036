/*
 * Fills a pooled list with ten thousand made-up players, to show that a long list needs few row
 * objects. Build makes the pool and the tree around it, injects the tree, pushes the players and
 * then refreshes the view once. The pool makes rows from the Row template, and PlayerRow.SetState
 * writes a player's data into one. All data is computed from the place alone, so every run gives
 * the same picture.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>A ranking of ten thousand players, of whom only those near the visible ones have a row.</summary>
public static class PooledListSheet
{
    /// <summary>
    /// Names and flags go by the same index, taken modulo the number of names, so both arrays must
    /// keep the same length and order.
    /// </summary>
    private static readonly string[]
        Names = ["Ελένη Παππά", "Emre Yıldız", "Иван Петров", "Zoë Laurent", "نادين خوري", "Conor Walsh", "Aiko", "João Figueiredo"],
        Flags = ["🇬🇷", "🇹🇷", "🇧🇬", "🇫🇷", "🇱🇧", "🇮🇪", "🇯🇵", "🇵🇹"];

    /// <summary>
    /// The same RankingRow is put on the object and given to PlayerRow, so what SetState writes is
    /// what is shown.
    /// </summary>
    private static readonly Template<PlayerRow> Row = new(static () =>
    {
        var row = new RankingRow();
        return new ScreenObject("Row")
        {
            Components = [row, new PlayerRow { Row = row }, new LayoutElement { PreferredHeight = Theme.RowHeight }],
        };
    });

    public static SceneObject Build() => Build(out _);

    /// <summary>
    /// Hands out the pool as well, for callers that go on to work with the list.
    /// </summary>
    public static SceneObject Build(out QueueObjectPool<Player> players)
    {
        players = new QueueObjectPool<Player> { Template = Row, MinSingleItemLen = Theme.RowHeight };
        var sheet = new ScreenObject("Ranking")
        {
            Fill = new(0),
            Components = [new PlasterWall()],
            Children =
            [
                new ScreenObject("Panel")
                {
                    Place = (At.Center, 0, 0, 900, 640),
                    Components = [new DialogFrame { Title = "All players", Thing = Things.Amphora }],
                    Children = [new ScreenObject("Rows") { Box = (32, 96, 836, 520), Components = [new ScrollList(), players] }],
                },
            ],
        };
        // Injection comes before the first push, and the refresh after the last, so the view is
        // brought up to date with the whole list.
        new Container(home: sheet).InjectTree(sheet);
        for (int place = 1; place <= 10_000; place++) players.PushTail(new Player(place));
        players.ForceRefreshView();
        return sheet;
    }

    public sealed class Player(int place) : ObjectPoolItem
    {
        public int Place => place;
    }

    private sealed class PlayerRow : ObjectPoolItemView<Player>
    {
        public required RankingRow Row { get; init; }

        /// <summary>
        /// Sets every value the row shows, since a row may have served another player before and
        /// would keep what is left out.
        /// </summary>
        public override void SetState(Player data)
        {
            base.SetState(data);
            // As 7 and 8 have no common factor, eight places in a row get eight different names:
            // place 1 gets index 7, place 2 index 6.
            int who = data.Place * 7 % Names.Length;
            Row.Place = data.Place;
            // Runs from -4 to 4, so rises, falls and no change all occur: place 1 gives 1, place 9
            // gives -4.
            Row.Moved = (data.Place * 5 % 9) - 4;
            Row.Portrait = Portraits.All[data.Place * 3 % Portraits.All.Length];
            Row.Flag = Flags[who];
            Row.PlayerName = Names[who];
            Row.Note = $"Level {1 + (data.Place * 13 % 60)}";
            // Whole division that never rises with the place: 19,900 for the first, 392 for the
            // last.
            Row.Score = $"{4_000_000 / (data.Place + 200):N0}";
        }
    }
}
