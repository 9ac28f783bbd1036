using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The little play of an emote that moves: a face that shakes, rocks and changes, and things that fly from it. Places are those of
/// the face's own sheet of 64, times are seconds from the start.
/// </summary>
public sealed class EmoteScene
{
    /// <summary>Of every emote's template.</summary>
    public const float Size = 112;

    private const float Unit = Size / 64;

    private readonly List<Action<Sequence>> steps = [];
    private readonly List<ScreenObject> props = [];
    private readonly ThingGraphic picture = new() { TakesPointer = false };
    private readonly ScreenObject face;
    private (float Start, float Seconds)? jump;

    private EmoteScene() => face = new ScreenObject("Face") { Place = (At.Center, 0, 0, Size, Size), Components = [picture] };

    /// <param name="first">The face with which it begins.</param>
    /// <param name="seconds">Of the whole play.</param>
    /// <param name="direct">Says what happens when.</param>
    /// <param name="isLooped">Plays by itself, again and again.</param>
    public static ScreenObject Build(Thing first, float seconds, Action<EmoteScene> direct, bool isLooped)
    {
        var scene = new EmoteScene();
        scene.picture.Thing = first;
        direct(scene.Become(first, at: 0));
        var timeline = new Animator
        {
            States =
            [
                new("Rest"),
                new(AnimatedEmoji.PlayState)
                {
                    Play = line => scene.steps.ForEach(step => step(line.CallAt(seconds, static () => { }))),
                    Loops = isLooped,
                },
            ],
        };
        return new ScreenObject("Emote")
        {
            Place = (At.Center, 0, 0, Size, Size), Children = [scene.face, .. scene.props],
            Components =
            [
                timeline, new AnimatedEmoji { Timeline = timeline, Duration = seconds, PlayOnStart = isLooped, Jump = scene.jump },
            ],
        };
    }

    public EmoteScene Become(Thing other, float at) => Add(line => line.CallAt(at, () => picture.Thing = other));

    public EmoteScene Shake(float at, float seconds, float strength = 3) => Add(line =>
        line.Insert(at, face.Rect.ShakePosition(new(strength * Unit, strength * Unit / 2, 0), seconds, (int)(seconds * 24), fades: false)));

    /// <summary>From side to side, and upright again.</summary>
    public EmoteScene Rock(float at, float seconds, float degrees, int times) => Add(line => line.Insert(at,
        Tweens.Value(0f, 1f, seconds, share => face.Rect.LocalEulerAngles = new(0, 0, degrees * MathF.Sin(share * times * MathF.Tau)))
            .Ease(Ease.Linear)));

    /// <summary>Once round itself.</summary>
    public EmoteScene Roll(float at, float seconds) => Add(line =>
        line.Insert(at, Tweens.Value(0f, -360, seconds, turn => face.Rect.LocalEulerAngles = new(0, 0, turn)).Ease(Ease.Linear)));

    /// <summary>To another shape, and back to its own.</summary>
    public EmoteScene Swell(float at, float seconds, float wide, float high) => Add(line => line.Insert(at,
        Tweens.Value(0f, MathF.PI, seconds, way => face.Rect.LocalScale = Vector3.Lerp(Vector3.One, new(wide, high, 1), MathF.Sin(way)))
            .Ease(Ease.Linear)));

    /// <summary>Something pops up, flies and dwindles; the arc lifts the middle of its way.</summary>
    public EmoteScene Fly(Thing thing, float size, (float X, float Y) from, (float X, float Y) to, float at, float seconds, float arc = 0)
    {
        var prop = new ScreenObject("Prop")
        {
            Place = (At.Center, 0, 0, size * Unit, size * Unit), Rect = { LocalScale = Vector3.Zero },
            Components = [new ThingGraphic { Thing = thing, HasShadow = false, TakesPointer = false }],
        };
        props.Add(prop);
        return Add(line => line.Insert(at, Tweens.Value(0f, 1f, seconds, share =>
        {
            float x = float.Lerp(from.X, to.X, share), y = float.Lerp(from.Y, to.Y, share) - (4 * arc * share * (1 - share));
            prop.Rect.AnchoredPosition = new Vector2(x - 32, 32 - y) * Unit;
            prop.Rect.LocalScale = new(MathF.Min(1, 4 * MathF.Min(share, 1 - share)));
        }).Ease(Ease.Linear)));
    }

    /// <summary>For a legendary emote: when it leaves its bubble.</summary>
    public EmoteScene Jump(float at, float seconds)
    {
        jump = (at, seconds);
        return this;
    }

    private EmoteScene Add(Action<Sequence> step)
    {
        steps.Add(step);
        return this;
    }
}

/// <summary>On the root of every emote that moves.</summary>
public sealed class AnimatedEmoji : Component
{
    public const string PlayState = "Play";

    public required Animator Timeline { get; init; }

    /// <summary>In seconds.</summary>
    public float Duration { get; init; } = 2;

    public bool PlayOnStart { get; init; }

    /// <summary>When a legendary one leaves its bubble, and how long it flies.</summary>
    public (float Start, float Seconds)? Jump { get; init; }

    public void Play() => Timeline.Play(PlayState);

    protected override void OnEnabled()
    {
        if (PlayOnStart) Play();
    }
}
