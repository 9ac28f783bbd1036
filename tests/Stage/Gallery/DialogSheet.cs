/*
 * Composes the dialog that follows a won game, filled with fixed sample values. Build puts it over
 * the kit sheet, so the backdrop has something busy behind it, while Dialog gives the dialog
 * alone. The level stands in the seal at the picture and again at the left of the progress bar,
 * with the next level at its right, so these three numbers have to be changed together.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>A great moment: the stele, the winner in the wreath, what was gained, and the next thing to do.</summary>
public static class DialogSheet
{
    /// <summary>
    /// Children are listed from back to front: the kit sheet, then the dialog, which in turn starts
    /// with its backdrop.
    /// </summary>
    public static SceneObject Build() => new ScreenObject("Screen") { Fill = new(0), Children = [KitSheet.Build(), Dialog(Words.English)] };

    /// <summary>
    /// Only the sentence comes from words; the other texts are fixed English. Inside the stele, 480
    /// wide, the lower rows keep a margin of 32: the gains cover 32 to 232 and 248 to 448, the
    /// buttons 32 to 196 and 212 to 448.
    /// </summary>
    public static SceneObject Dialog(Words words) => new ScreenObject("Dialog")
    {
        Fill = new(0),
        Children =
        [
            new ScreenObject("Backdrop") { Fill = new(0), Components = [new Backdrop()] },
            new ScreenObject("Petals") { Fill = new(0), Components = [new Petals()] },
            new ScreenObject("Stele")
            {
                Place = (At.Center, 0, -6, 480, 592),
                Components = [new Stele()],
                Children =
                [
                    new ScreenObject("Winner")
                    {
                        // Place counts y upwards, so -39 lies below the top edge. The picture
                        // covers 39 to 173 and the seal 155 to 201, so the seal overlaps it by 18
                        // and still ends above the title at 204.
                        Place = (At.Top, 0, -39, 134, 134),
                        Components = [new PlayerPicture { Portrait = Portraits.All[0], Ring = Theme.Lemon, IsCrowned = true }],
                    },
                    new ScreenObject("Level") { Place = (At.Top, 0, -155, 46, 46), Components = [new LevelSeal { Level = 27 }] },
                    new ScreenObject("Title")
                    {
                        Box = (24, 204, 432, 60),
                        Components = [Writing.Line("You win!", Theme.Headline, At.Center)],
                    },
                    new ScreenObject("Text")
                    {
                        Box = (32, 258, 416, 32),
                        Components =
                        [
                            new Label
                            {
                                // A long sentence may take two lines and shrink from 18 to no less
                                // than 15 to stay in a box 32 high.
                                Text = words.Sentence,
                                Style = Theme.Plain(18),
                                Alignment = At.Center,
                                MaxLines = 2,
                                BestFit = true,
                                SmallestSize = 15,
                            },
                        ],
                    },
                    new ScreenObject("Coins")
                    {
                        Box = (32, 304, 200, 92),
                        Components = [new Gain { Thing = Things.Coin, Tone = Theme.Lemon, Amount = "+5,000", What = "coins" }],
                    },
                    new ScreenObject("Experience")
                    {
                        Box = (248, 304, 200, 92),
                        Components = [new Gain { Thing = Things.Star, Tone = Theme.Bloom, Amount = "+240", What = "experience" }],
                    },
                    new ScreenObject("From") { Box = (32, 412, 40, 40), Components = [new LevelSeal { Level = 27 }] },
                    new ScreenObject("Progress")
                    {
                        Box = (82, 424, 316, 16),
                        Components = [new ProgressBar { FillAmount = 0.82f, Gained = 0.18f }],
                    },
                    new ScreenObject("To") { Box = (408, 412, 40, 40), Components = [new LevelSeal { Level = 28 }] },
                    new ScreenObject("Leave") { Box = (32, 490, 164, 64), Components = [new GlazedButton { Text = "Leave" }] },
                    new ScreenObject("Rematch")
                    {
                        Box = (212, 490, 236, 64),
                        Components = [new GlazedButton { Text = "Rematch", Sign = Signs.Again, Kind = ButtonKind.Lemon }],
                        Children =
                        [
                            new ScreenObject("Ready")
                            {
                                // As a child of the button it moves with it; the positive offsets
                                // push it 10 past the right edge and 20 above the top.
                                Place = (At.TopRight, 10, 20, 44, 44),
                                Components = [new PlayerPicture { Portrait = Portraits.All[1], Ring = SkiaSharp.SKColors.White }],
                            },
                        ],
                    },
                ],
            },
        ],
    };
}
