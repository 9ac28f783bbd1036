/*
 * Composes a leaderboard dialog from sample data: a title with the time left, tabs, ten rows in a
 * scrolling list, and the player's own row, which stands outside the list and so stays in view.
 * Build sets it over the kit sheet, while Dialog gives it alone. Rows yields the entries and
 * leaves their positions to the ScrollList.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>The model for every screen with much text: title, tabs, a list that scrolls, one's own row pinned below it.</summary>
public static class ListSheet
{
    public static SceneObject Build() => new ScreenObject("Screen") { Fill = new(0), Children = [KitSheet.Build(), Dialog()] };

    /// <summary>
    /// The parts are stacked by hand: the tabs end at 140, the list runs from 156 to 552, and the
    /// own row from 558 to 620 in a frame 640 high.
    /// </summary>
    public static SceneObject Dialog() => new ScreenObject("Dialog")
    {
        Fill = new(0),
        Children =
        [
            new ScreenObject("Backdrop") { Fill = new(0), Components = [new Backdrop()] },
            new ScreenObject("Leaderboard")
            {
                Place = (At.Center, 0, 0, 900, 640),
                Components = [new DialogFrame { Title = "Leaderboard", Thing = Things.Amphora, TitleRoom = 170 }],
                Children =
                [
                    new ScreenObject("Clock")
                    {
                        // Clock and text share a middle 50 below the top: 39 + 11 and 30 + 20. The
                        // text spans 84 to 208 from the right edge, so the clock at 215 stands 7
                        // to its left.
                        Place = (At.TopRight, -215, -39, 22, 22),
                        Components = [new SignGraphic { Sign = Signs.Clock, Ink = Theme.InkSoft }],
                    },
                    new ScreenObject("Ends")
                    {
                        Place = (At.TopRight, -84, -30, 124, 40),
                        Components = [Writing.Line("Ends in 3 d 6 h", Theme.Body)],
                    },
                    new ScreenObject("Tabs")
                    {
                        Box = (32, 92, 836, 48),
                        Components = [new Tabs { Names = ["Friends", "Club", "Greece", "World"], Value = 3 }],
                    },
                    new ScreenObject("Rows") { Box = (32, 156, 836, 396), Components = [new ScrollList()], Children = [.. Rows()] },
                    new ScreenObject("Own")
                    {
                        Box = (32, 558, 814, 62),
                        Components =
                        [
                            new RankingRow
                            {
                                // Set by hand, since this place lies below the ten in the list;
                                // the score has to stay under the last one there, 13100, to fit.
                                Place = 23,
                                Moved = 5,
                                Portrait = Portraits.All[0],
                                Flag = "🇬🇷",
                                PlayerName = "Marina",
                                Note = "Level 27",
                                Score = "9,640",
                                IsOwn = true,
                            },
                        ],
                    },
                ],
            },
        ],
    };

    /// <summary>
    /// The names mix Greek, Cyrillic, Arabic, Hebrew and Latin letters, and the moves are positive,
    /// negative, zero and once of two digits.
    /// </summary>
    private static IEnumerable<SceneObject> Rows()
    {
        (string Flag, string Name, int Level, int Score, int Moved, int Face)[] players =
        [
            ("🇬🇷", "Ελένη Παππά", 44, 18920, 0, 5),
            ("🇹🇷", "Emre Yıldız", 31, 17465, 2, 1),
            ("🇧🇬", "Иван Петров", 38, 17110, -1, 10),
            ("🇫🇷", "Zoë Laurent", 29, 15870, 1, 4),
            ("🇱🇧", "نادين خوري", 33, 15240, -2, 7),
            ("🇩🇪", Words.LongName.Name, 26, 14905, 0, 8),
            ("🇮🇪", "Conor Walsh", 22, 14380, 4, 6),
            ("🇯🇵", "Aiko", 35, 13990, -1, 9),
            ("🇵🇹", "João Figueiredo", 26, 13905, 0, 8),
            ("🇮🇱", "נועה כהן", 30, 13100, 12, 2),
        ];
        for (int i = 0; i < players.Length; i++)
        {
            // The face is an index into Portraits.All, which needs at least eleven entries, as the
            // highest here is 10.
            var (flag, name, level, score, moved, face) = players[i];
            yield return new ScreenObject(name)
            {
                Components =
                [
                    new RankingRow
                    {
                        // The place comes from the order alone, so the players have to be listed
                        // by falling score. N0 groups digits by the current culture: 18920 becomes
                        // 18,920 in English.
                        Place = i + 1,
                        Moved = moved,
                        Portrait = Portraits.All[face],
                        Flag = flag,
                        PlayerName = name,
                        Note = $"Level {level}",
                        Score = $"{score:N0}",
                    },
                    new LayoutElement { PreferredHeight = Theme.RowHeight },
                ],
            };
        }
    }
}
