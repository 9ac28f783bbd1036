/*
 * Shows one event as a button, with the picture above the words in a wide menu and beside them in
 * a tall one. MenuButton calls Build from OnCreated; the InTallMenu callbacks then place the parts
 * anew when the menu changes shape, sharing PictureIn and BesidePicture as measures. Counted and
 * Progress decide which parts exist, so they must be set before creation, while label texts may
 * change later.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A page of the events pager: the event's scene, its name, how the player stands in it and how long it lasts.</summary>
public sealed class EventCard() : MenuButton(Theme.PanelRadius)
{
    private static readonly Vector2 Scene = new(216, 104);

    /// <summary>
    /// Kept in a field because OnLateUpdated switches it. With low cards it stands near the right
    /// end of the lower line, otherwise on a line of its own below the note.
    /// </summary>
    private readonly ScreenObject clockPlace = new ScreenObject("Clock")
    {
        Place = (At.BottomRight, -88, 25, 18, 18), Components = [new SignGraphic { Sign = Signs.Clock, Ink = Theme.BloomDeep }],
    }.InTallMenu(static (clock, tall) =>
        clock.Place(tall.HasLowCards ? At.Right : At.Left, tall.HasLowCards ? -90 : BesidePicture(tall), tall.HasLowCards ? -11 : -26, 18, 18));

    /// <summary>Fills 216 × 104: a <see cref="Vignette"/> as a rule.</summary>
    public required Graphic Picture { get; init; }

    public Label Title { get; } = Writing.Line("", Theme.Heading);

    /// <summary>A few words, such as "7 of 10".</summary>
    public Label Note { get; } = Writing.Line("", Theme.Plain(15));

    /// <summary>What the note counts; it stands before it.</summary>
    public Thing? Counted { get; set; }

    /// <summary>For a countdown. Without a text there is no clock.</summary>
    public Label TimeLeft { get; } = Writing.Line("", Theme.Strong(15, Theme.BloomDeep));

    /// <summary>Lies on the foot of the picture, if there is one.</summary>
    public ProgressBar? Progress { get; init; }

    /// <summary>
    /// The base scales the content to this on hover; 1 is the resting size, so the card doesn't
    /// grow.
    /// </summary>
    protected override float Lifted => 1;

    protected override SceneObject[] Build()
    {
        // Moves the badge from the base's place, which juts over the corner, to inside the card.
        BadgePlace.Rect.Place(At.TopRight, -14, -14, 26, 26);
        // Makes room for the counted thing: the wide note then starts at 48 instead of 16 and is
        // 80 wide instead of 112, so it still ends at 128.
        float indent = Counted is null ? 0 : 32;
        return
        [
            new ScreenObject("Ground") { Fill = new(0), Components = [new Painted { Live = true }] },
            new ScreenObject("Picture") { Fill = new(10, 10, 10, 78), Components = [Picture] }
                .InTallMenu(static (picture, tall) =>
                {
                    // A card 50 high gives 40 / 104, about 0.38.
                    float scale = (tall.CardHeight - 10) / Scene.Y;
                    // Dividing by the scale cancels it out: 78 becomes about 203 here and shows as
                    // 78 again.
                    picture.Place(At.Left, 5, 0, PictureIn(tall) / scale, Scene.Y);
                    picture.LocalScale = new(scale);
                }),
            .. Progress is null ? [] : new SceneObject[]
            {
                Across("Progress", Progress, fromBottom: 86, height: 12, margin: 22)
                    .InTallMenu(static (bar, tall) => bar.Place(At.BottomLeft, 12, 9, PictureIn(tall) - 14, 8)),
            },
            Across("Title", Title, fromBottom: 44, height: 30, margin: 16)
                .InTallMenu(static (title, tall) => title.Place(
                    At.Left, BesidePicture(tall), tall.HasLowCards ? 11 : 26, tall.Column - BesidePicture(tall) - (tall.HasLowCards ? 56 : 12), 28)),
            .. Counted is null ? [] : new SceneObject[]
            {
                new ScreenObject("Counted")
                {
                    // In a tall menu it is 24 wide, which leaves 8 before the indented note.
                    Place = (At.BottomLeft, 15, 19, 28, 28), Components = [new ThingGraphic { Thing = Counted }],
                }.InTallMenu(static (thing, tall) => thing.Place(At.Left, BesidePicture(tall), tall.HasLowCards ? -11 : 0, 24, 24)),
            },
            new ScreenObject("Note") { Place = (At.BottomLeft, 16 + indent, 22, 112 - indent, 24), Components = [Note] }
                .InTallMenu((note, tall) => note.Place(
                    At.Left, BesidePicture(tall) + indent, tall.HasLowCards ? -11 : 0,
                    tall.Column - BesidePicture(tall) - indent - (tall.HasLowCards && TimeLeft.Text.Length > 0 ? 110 : 12), 24)),
            clockPlace,
            new ScreenObject("TimeLeft") { Place = (At.BottomRight, -8, 22, 76, 24), Components = [TimeLeft] }
                .InTallMenu(static (time, tall) => time.Place(
                    tall.HasLowCards ? At.Right : At.Left, tall.HasLowCards ? -10 : BesidePicture(tall) + 23, tall.HasLowCards ? -11 : -26, 76, 24)),
        ];
    }

    /// <summary>In a tall menu the picture stands beside the words.</summary>
    private static float PictureIn(TallMenu tall) => tall.HasLowCards ? 78 : 122;

    /// <summary>
    /// The picture starts at 5, so 9 stay free between it and the words.
    /// </summary>
    private static float BesidePicture(TallMenu tall) => PictureIn(tall) + 14;

    /// <summary>
    /// Checked on each late update, so the clock follows a countdown that writes or empties its
    /// text.
    /// </summary>
    protected override void OnLateUpdated() => clockPlace.Active = TimeLeft.Text.Length > 0;
}
