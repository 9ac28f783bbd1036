/*
 * Builds the top of a season's dialog and fills it with one season's data. Build makes the tree
 * with an empty scenery layer and a sign; Row wraps that same tree in a list row and notes its
 * size first. Show then sets logo, number and name and mounts the season's background under
 * bgImgRoot, so Build or Row has to run before it.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>The head of a season's dialog: its bay, and on that its logo, number and name.</summary>
public sealed class SeasonHero : ZuvoBehaviour
{
    [Inject] private readonly Container container = null!;
    private readonly ThingGraphic seasonalImage = new();
    private readonly Label number = Writing.Line("", Theme.Strong(16, Theme.InkSoft)), title = Writing.Line("", Theme.Round(24));
    private ScreenObject bgImgRoot = null!;
    private SKSize size;

    /// <summary>As the first row of a <see cref="Notice"/> of this width.</summary>
    public ScreenObject Row(float panelWidth, float height)
    {
        // 16 is taken off for each side, so a panel width of 500 gives a background of 468. Show
        // reads this size.
        size = new SKSize(panelWidth - 32, height);
        var row = Notice.Room("Season", height + 20, Build().InReadingOrder());
        row.Transform.GetChild(0).SceneObject.Rect.Stretch(16 - Notice.Side, -4, 16 - Notice.Side, 24);
        return row;
    }

    /// <summary>It fills its parent until it is placed.</summary>
    public ScreenObject Build() => new("Hero")
    {
        Fill = new(0),
        Components = [this],
        Children =
        [
            bgImgRoot = new ScreenObject("Scenery") { Fill = new(0) },
            new ScreenObject("Sign")
            {
                Place = (At.Bottom, 16, -26, 290, 62),
                Components = [new Panel { Radius = 31 }],
                Children =
                [
                    new ScreenObject("Logo") { Place = (At.Left, -36, 4, 92, 92), Components = [seasonalImage] },
                    new ScreenObject("Number") { Box = (64, 6, 210, 22), Components = [number] },
                    new ScreenObject("Name") { Box = (64, 25, 214, 30), Components = [title] },
                ],
            },
        ],
    };

    public void Show(BattlePassSeasonData season, int seasonNumber)
    {
        (seasonalImage.Thing, number.Text, title.Text) = (season.Logo, Translator.T(LocKey.SEASON_X, seasonNumber), season.Name);
        // The size stays empty unless Row has run: a hero from Build alone gets the main dialog's
        // background, one in a row gets the info dialog's, made to its measure.
        container.CreateTree(
            new Template<Mask>(
                () => size.IsEmpty ? season.MainDialogTopBackground() : season.InfoDialogBackground(size.Width, size.Height)),
            bgImgRoot.Transform);
    }
}
