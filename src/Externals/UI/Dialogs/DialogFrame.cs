/*
 * Builds a dialog's head in the constructor, detached from the scene, so that title, thing and way
 * out can be set before the component is created. OnCreated then adds the panel, places the title
 * and hangs the head on it. After that, a change of TitleRoom places the title anew.
 */
using Engine;

namespace Externals;

/// <summary>
/// A dialog's panel with its title, a thing that looks over its upper edge, and a way out. Content begins 92 below the top.
/// </summary>
public sealed class DialogFrame : Component
{
    private const float TitleTop = 18, TitleHeight = 60, Margin = 40, BesideThing = 132;

    private readonly Label title = new()
    {
        Style = Theme.Title with { LineHeight = 0.85f },
        Alignment = At.Left,
        MaxLines = 2,
        BestFit = true,
        SmallestSize = 22,
    };
    private readonly ScreenObject head, titlePlace, thingPlace, closePlace;
    private readonly ThingGraphic thing = new() { TakesPointer = false };

    public DialogFrame()
    {
        Close = new GlazedButton { Sign = Signs.Close };
        titlePlace = new ScreenObject("Title") { Components = [title] };
        thingPlace = new ScreenObject("Thing") { Active = false, Box = (26, -12, 92, 92), Components = [thing] };
        closePlace = new ScreenObject("Close")
        {
            Place = (At.TopRight, -18, -26, 44, 44), Components = [Close], Children = [FingerRoom.InTheOpen(44)],
        };
        head = new ScreenObject("Head")
        {
            Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = new(0, 92) },
            Children = [thingPlace, titlePlace, closePlace],
        };
    }

    public string Title { get => title.Text; set => title.Text = value; }

    public Thing? Thing
    {
        // Null only hides the place; the graphic keeps its last thing, so the getter goes by
        // whether the place is active.
        get => thingPlace.Active ? thing.Thing : null;
        set
        {
            thingPlace.Active = value is not null;
            if (value is not null) thing.Thing = value;
        }
    }

    public GlazedButton Close { get; }

    /// <summary>False for dialogs that want an answer.</summary>
    public bool HasClose { get => closePlace.Active; set => closePlace.Active = value; }

    /// <summary>Room at the end of the title's line for what the dialog puts there.</summary>
    public float TitleRoom
    {
        get;
        set
        {
            field = value;
            // Until OnCreated hangs the head, the value is only stored; PlaceTitle reads it there.
            if (head.Parent is null) return;
            PlaceTitle();
            // PlaceTitle measures from the left, so the reading direction has to be applied again
            // each time.
            Reading.TurnRound(titlePlace.Rect);
        }
    }

    /// <summary>The same in a tall window.</summary>
    public float? TallTitleRoom { get; init; }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(new Panel { Radius = Theme.DialogRadius });
        if (TallTitleRoom is { } tall)
        {
            // Taken before the callback exists, as that overwrites TitleRoom.
            float usual = TitleRoom;
            SceneObject.AddComponent(new TallDialog(isTall => TitleRoom = isTall ? tall : usual));
        }
        PlaceTitle();
        Reading.Arrange(SceneObject);
        this.Hang(head, below: true);
        // The head was not yet below the panel in the call above, so it is arranged by itself.
        Reading.Arrange(head);
    }

    private void PlaceTitle()
    {
        // With a thing, a close button and a TitleRoom of 20, the title keeps 132 free at its
        // start and 76 + 20 = 96 at its end.
        float start = thingPlace.Active ? BesideThing : Margin, end = (HasClose ? 76 : Margin) + TitleRoom;
        titlePlace.Rect.Stretch(start, TitleTop, end, 92 - TitleTop - TitleHeight);
    }
}
