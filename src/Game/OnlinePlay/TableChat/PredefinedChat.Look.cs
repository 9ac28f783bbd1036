/*
 * Builds the scene tree of the chat panel in two variants: emotes and phrases for players,
 * reactions and a horn for spectators. Each variant prepares its parts and a list of buttons with
 * their message keys, then hands both to the shared Build. That adds the panel, the cooldown veil,
 * the close buttons and the PredefinedChat component that drives them. TallPlace components give
 * parts another place, size or scale in a tall window.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class PredefinedChat
{
    /// <summary>Of the panel in a tall window, and of what stands in it.</summary>
    private const float TallWidth = TableArrangement.StripWidth - 8, TallInner = TallWidth - 24;

    private const float PhraseHeight = 51;

    private const float Side = 28, Foot = 14, PlayerWidth = EmotePicker.Width + (2 * Side), SpectatorWidth = 680;

    public static ScreenObject BuildForPlayer()
    {
        var picker = EmotePicker.Build();
        picker.Rect.Place(At.Top, 0, -18, EmotePicker.Width, EmotePicker.Height);
        // The picker is scaled as a whole rather than laid out anew, so that its width comes to
        // TallInner.
        picker.AddComponent(new TallPlace(At.Top, 0, -18) { Scale = TallInner / EmotePicker.Width });
        var phrases = ChatMessages.Phrases.Where(static phrase => phrase.HasButton)
            .Select(static phrase => ((Button)new GlazedButton { Text = Translator.T(phrase.TextKey) }, phrase.Key)).ToList();
        // The 172 beyond the picker hold 18 above it, 18 between, the phrases' two rows of 2 * 51
        // + 12 = 114, and 22 below them. A change to one of these heights needs a change here.
        var size = new Vector2(PlayerWidth, EmotePicker.Height + 172);
        var grid = new GridLayout { CellSize = new((EmotePicker.Width - 24) / 3, PhraseHeight), Spacing = new(12), Columns = 3 };
        var tall = new TallPlace(At.Bottom, 0, 18) { Size = new(TallInner, 176) };
        tall.Changed += isTall =>
        {
            // Six phrases have a button, so three columns make two rows and two columns make
            // three. The cell width is what remains after the gaps of 12: two gaps for three
            // columns, one for two.
            grid.Columns = isTall ? 2 : 3;
            grid.CellSize = new(isTall ? (TallInner - 12) / 2 : (EmotePicker.Width - 24) / 3, PhraseHeight);
        };
        return Build(size, phrases, picker.GetComponent<EmotePicker>(), picker, new ScreenObject("Phrases")
        {
            Place = (At.Bottom, 0, 22, EmotePicker.Width, (2 * PhraseHeight) + 12), Components = [grid, tall],
            Children = [.. phrases.Select(static phrase => new ScreenObject(phrase.Key) { Components = [phrase.Item1] })],
        }.InReadingOrder());
    }

    public static ScreenObject BuildForSpectator()
    {
        // Made from the same list that is zipped with it below, so that picture, button and key
        // match by position. Six cells of 76 with five gaps of 8 take 496 of the row's 504.
        var reactions = ChatMessages.Reactions.Select(static reaction => (new Button(), reaction.Key)).ToList();
        var horn = new ScreenObject("Picture") { Fill = new(8), Components = [new ThingGraphic { Thing = ReactionArt.Horn }] };
        // Looped, because the clip must last as long as the horn is held; HornButton stops it
        // after the release.
        var sound = new AudioSource { Clip = Resources.Load<AudioClip>("Sounds/Horn"), Loops = true };
        // Passing no picker has a second effect: PredefinedChat then sends the keys as spectator
        // reactions instead of phrases.
        return Build(new(SpectatorWidth, 120), reactions, emotes: null, new ScreenObject("Reactions")
        {
            Box = (Side, 22, 504, 76),
            Components =
            [
                new GridLayout { CellSize = new(76), Spacing = new(8), Columns = 6 }, new TallPlace(At.TopLeft, 12, -24) { Scale = 0.94f },
            ],
            Children =
            [
                .. ChatMessages.Reactions.Zip(reactions, static (reaction, button) => new ScreenObject(reaction.Key)
                {
                    Components = [new ThingGraphic { Thing = reaction.Picture }, button.Item1, new ButtonClickScaler()],
                }),
            ],
        }, new ScreenObject("Horn")
        {
            Place = (At.Right, -Side, 0, 88, 88), Children = [horn],
            Components =
            [
                new Well { Tone = Theme.Sea }, sound, new HornButton { AudioSource = sound, HornTransform = horn.Rect },
                new TallPlace(At.Right, -10, 0),
            ],
        });
    }

    private static ScreenObject Build(Vector2 size, List<(Button, string)> buttons, EmotePicker? emotes, params SceneObject[] parts)
    {
        // Both end up in CloseButtons, so a press beside the panel closes it just as the cross
        // does.
        Button outside = new() { TakesFocus = false }, close = new GlazedButton { Sign = Signs.Close };
        FadeInOut background = new(), overlay = new();
        var seconds = Writing.Line("", Theme.Headline, At.Center);
        // Inactive until ShowPanel. The height adds 20 above and Foot below to the panel, and the
        // panel's Fill takes the same amounts off again, which leaves exactly size.Y for the
        // parts.
        var content = new ScreenObject("Content")
        {
            Active = false, Place = (At.Bottom, 52, 0, size.X, size.Y + Foot + 20),
            Components = [new TallPlace(At.Bottom, 0, 0) { Size = new(TallWidth, size.Y + Foot + 20) }],
            Children =
            [
                new ScreenObject("Panel")
                {
                    // The order of the children counts: the cooldown veil comes after the parts to
                    // cover them, and the close button after the veil to stay in reach during a
                    // wait.
                    Fill = new(0, 20, 0, Foot), Components = [new Panel { Radius = Theme.DialogRadius }],
                    Children =
                    [
                        .. parts,
                        new ScreenObject("Cooldown")
                        {
                            Active = false, Fill = new(0), Components = [new GroupAlpha(), overlay, new Painted { Draw = PaintVeil }],
                            Children =
                            [
                                new ScreenObject("Seconds")
                                {
                                    Place = (At.Center, 0, 0, 96, 96), Components = [new Panel { Radius = 48 }],
                                    Children = [new ScreenObject("Text") { Fill = new(0), Components = [seconds] }],
                                },
                            ],
                        },
                        new ScreenObject("CloseChat")
                        {
                            Place = (At.TopRight, 12, 18, 44, 44), Components = [close, TallPlace.InReadingOrder(At.TopRight, 0, 32)],
                            Children = [FingerRoom.Around(44, 44)],
                        }.TurnedRound(),
                    ],
                },
            ],
        };
        return new ScreenObject("TableChat")
        {
            Fill = new(0),
            Components =
            [
                new PredefinedChat
                {
                    Content = content.Rect, Background = background, CloseButtons = [outside, close], MessageButtons = buttons,
                    Emotes = emotes,
                    CooldownOverlay = overlay, CooldownText = seconds,
                },
            ],
            Children =
            [
                new ScreenObject("Beside")
                {
                    // Stands before the content, so that the panel lies over this shade and its
                    // closing button.
                    Active = false, Fill = new(0),
                    Components =
                    [
                        new GroupAlpha(), background, new Painted { Draw = static (canvas, _) => canvas.Clear(Theme.Shadow.Alpha(0.22f)) },
                        outside,
                    ],
                },
                content,
            ],
        };
    }

    private static void PaintVeil(SKCanvas canvas, SKSize size)
    {
        // Has the panel's own corner radius, or the veil would stick out at the corners.
        using var veil = Shape.Round(SKRect.Create(size), Theme.DialogRadius);
        canvas.Fill(veil, Theme.Plaster.Alpha(0.72f));
    }
}
