using Engine;
using Externals;

namespace Game;

/// <summary>A page of the events pager: the event's scene, its name, how the player stands in it and how long it lasts.</summary>
public sealed class EventCard() : MenuButton(Theme.PanelRadius)
{
    private readonly ScreenObject clockPlace = new("Clock")
    {
        Place = (At.BottomRight, -88, 25, 18, 18), Components = [new SignGraphic { Sign = Signs.Clock, Ink = Theme.BloomDeep }],
    };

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

    protected override float Lifted => 1;

    protected override SceneObject[] Build()
    {
        BadgePlace.Rect.Place(At.TopRight, -14, -14, 26, 26);
        float indent = Counted is null ? 0 : 32;
        return
        [
            new ScreenObject("Ground") { Fill = new(0), Components = [new Painted { Live = true }] },
            new ScreenObject("Picture") { Fill = new(10, 10, 10, 78), Components = [Picture] },
            .. Progress is null ? [] : new SceneObject[] { Across("Progress", Progress, fromBottom: 86, height: 12, margin: 22) },
            Across("Title", Title, fromBottom: 44, height: 30, margin: 16),
            .. Counted is null ? [] : new SceneObject[]
            {
                new ScreenObject("Counted")
                {
                    Place = (At.BottomLeft, 15, 19, 28, 28), Components = [new ThingGraphic { Thing = Counted }],
                },
            },
            new ScreenObject("Note") { Place = (At.BottomLeft, 16 + indent, 22, 112 - indent, 24), Components = [Note] },
            clockPlace,
            new ScreenObject("TimeLeft") { Place = (At.BottomRight, -8, 22, 76, 24), Components = [TimeLeft] },
        ];
    }

    protected override void OnLateUpdated() => clockPlace.Active = TimeLeft.Text.Length > 0;
}
