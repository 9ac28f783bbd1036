/*
 * Builds the invitation as it stands in a chat bubble: emblem, club name above a sentence, an
 * arrow, and a layer with a spinner. The component, the click target and the row layout share the
 * outer object, so the whole surface can be clicked. Emblem, arrow and spinner layer start
 * inactive; the other half of the class brings them up once it looks for the club or knows it.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class ClubInvitationItem
{
    public static readonly Edges Margin = new(14, 10);

    private readonly Button clubButton = new();
    private readonly ClubEmblemImage emblem = new();
    private readonly Label clubName = new() { MaxLines = 1 }, sentence = new() { Wrap = true };
    private readonly ButtonFace arrow = new() { Kind = ButtonKind.Sea };
    private readonly FadeInOut loading = new();

    /// <param name="isOnSea">In a bubble of the player's own.</param>
    public ScreenObject Build(bool isOnSea)
    {
        // The styles are set here and not with the fields, because the colours depend on the
        // bubble: white on the player's own, ink on the others'.
        clubName.Style = Theme.Round(22, isOnSea ? SKColors.White : Theme.Ink);
        sentence.Style = Theme.Plain(16, isOnSea ? SKColors.White : Theme.InkSoft);
        // The spinner's layer fills the whole object and is ignored by the row layout, so it lies
        // over the other parts and takes no width from them.
        return new ScreenObject("ClubInvitation")
        {
            Components =
            [
                new Painted { Live = true }, clubButton, this, new ReadingOrder(), new RowLayout { Spacing = 14, Alignment = At.Center },
                new LayoutElement { MinWidth = 72, MinHeight = 40 },
            ],
            Children =
            [
                Part("Emblem", emblem, 72),
                new ScreenObject("Words")
                {
                    Components = [new ColumnLayout { ExpandWidth = true }],
                    Children =
                    [
                        new ScreenObject("Club") { Components = [clubName] }, new ScreenObject("Sentence") { Components = [sentence] },
                    ],
                },
                Part("Open", arrow, 44, new ScreenObject("Sign")
                {
                    Place = (At.Center, 0, 1, 22, 22), Components = [new SignGraphic { Sign = Signs.Right, Ink = SKColors.White }],
                }),
                new ScreenObject("LookingUp")
                {
                    Active = false, Fill = new(0), Components = [new GroupAlpha(), loading, new LayoutElement { Ignore = true }],
                    Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 30, 30), Components = [new Spinner()] }],
                },
            ],
        };
    }

    /// <summary>
    /// A square of fixed size that starts inactive, so that no empty emblem or early arrow is seen
    /// before Show has decided. What is passed as above becomes its children, like the sign on the
    /// arrow.
    /// </summary>
    private static ScreenObject Part(string name, Graphic picture, float size, params SceneObject[] above) => new(name)
    {
        Active = false, Components = [picture, new LayoutElement { MinWidth = size, PreferredWidth = size, PreferredHeight = size }],
        Children = [.. above],
    };
}
