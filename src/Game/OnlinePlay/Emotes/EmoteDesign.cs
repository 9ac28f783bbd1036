using Engine;
using Externals;

namespace Game;

/// <summary>How one emote looks and sounds. Its set, and whether it moves, stand under its id in the catalogue of items.</summary>
/// <param name="Icon">The face by which it is known.</param>
/// <param name="Sound">Played on a synthesizer of the emote's length.</param>
public sealed record EmoteDesign(Thing Icon, Func<Synthesizer, Synthesizer> Sound)
{
    private const float IconSize = 128, Sharpness = 2;

    /// <summary>Seconds for which its sound goes on after it.</summary>
    private const float Echo = 0.3f;

    public float Seconds { get; init; } = 1;

    /// <summary>None for one that stands still.</summary>
    public Action<EmoteScene>? Play { get; init; }

    /// <summary>With which the play begins, where that isn't the icon.</summary>
    public Thing? FirstFace { get; init; }

    public static void Register(Dictionary<int, EmoteDesign> byId)
    {
        foreach (var (id, emote) in byId) emote.Register(id);
    }

    private void Register(int id)
    {
        Resources.Register($"Emotes/Icons/{id}", () =>
            PictureComposer.Compose(
                new(IconSize), Sharpness, canvas => Icon.Paint(canvas, IconSize / 2, IconSize * 0.48f, IconSize * 0.88f)));
        Resources.Register($"Emotes/Sounds/{id}", () => Sound(new Synthesizer(Seconds + Echo)).Room(0.08f).ToClip($"Emote {id}", Loudness.Soft));
        if (Play is not { } play) return;
        Resources.Register($"Emotes/SingleUse/{id}", () => Template(isLooped: false));
        Resources.Register($"Emotes/Looped/{id}", () => Template(isLooped: true));

        Template<AnimatedEmoji> Template(bool isLooped) => new(() => EmoteScene.Build(FirstFace ?? Icon, Seconds, play, isLooped));
    }
}
