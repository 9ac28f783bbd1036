using Engine;

namespace Externals;

public enum FadeType
{
    /// <summary>Towards the cover.</summary>
    IN = 0,

    /// <summary>Back to the scene.</summary>
    OUT = 1,
}

/// <summary>A cover over the whole screen that comes or goes. It serves once.</summary>
public abstract class TransitionBase
{
    /// <summary>Above dialogs and tooltips.</summary>
    private protected const float AboveAll = 10_000;

    private const int FramesOfDelay = 2;

    /// <summary>Rather a picture that comes late than a screen that stays covered.</summary>
    internal static float LongestWait { get; set; } = 2;

    /// <summary>
    /// What lies behind was only just replaced. The cover stands still until the long frames are over in which a scene is built
    /// and first painted, and until pictures that are made on other threads are there.
    /// </summary>
    internal bool AwaitsScene { get; set; }

    /// <summary>A fade is under way, and takes all clicks and keys.</summary>
    public static bool IsFading(World world) => world.Find<InputStop>() is not null;

    /// <summary>The cover, from the beginning of the fade to its end.</summary>
    protected SceneObject? SceneTransition { get; private set; }

    /// <summary>Shows the cover within the call, and calls back when it has gone again.</summary>
    public abstract void Fade(Action onDone);

    protected static void DelayFrame(Action onDone) => Run.AfterFrames(FramesOfDelay, onDone);

    /// <summary>Puts the cover where it outlives the change of scenes.</summary>
    protected void Cover(SceneObject cover)
    {
        SceneTransition = cover;
        cover.Transform.SetParent(World.Current.KeptRoot.Transform, keepWorldPlace: false);
        InputStop.Build().Transform.SetParent(cover.Transform, keepWorldPlace: false);
    }

    /// <summary>Begins the motion when the scene behind can be seen.</summary>
    protected void WhenSceneIsThere(Action begin)
    {
        if (AwaitsScene) Run.Routine(AwaitScene(begin));
        else begin();
    }

    /// <summary>The last step of every fade.</summary>
    protected void TakeAway(Action onDone) => DelayFrame(() =>
    {
        SceneTransition?.Destroy();
        onDone();
    });

    private static IEnumerator<Wait> AwaitScene(Action begin)
    {
        var world = World.Current;
        yield return Wait.Frames(FramesOfDelay);
        double latest = world.Time.UnscaledNow + LongestWait;
        yield return Wait.Until(() => world.Time.UnscaledNow > latest || world.FindAll<GrownGraphic>().All(static graphic => graphic.IsGrown));
        // What has just arrived is painted before anything moves.
        yield return Wait.Frame;
        begin();
    }

    /// <summary>Nobody touches what he can't see, neither with the mouse nor with a key.</summary>
    private sealed class InputStop : Component, ICancel
    {
        public static ScreenObject Build() => new("InputStop")
        {
            Components = [new ScreenCanvas { Depth = AboveAll }, new Painted { Live = true }, new FocusScope(), new InputStop()],
        };

        public bool OnCancel() => true;
    }
}
