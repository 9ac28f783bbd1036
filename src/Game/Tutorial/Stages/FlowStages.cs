/*
 * Small building blocks for scripts: waiting, running code, and single effects such as sound,
 * music, progress and changes to the scene's tree. WaitingStage turns a condition into a Tick that
 * answers RUNNING until it holds, and its subclasses supply the condition through IsDone. The
 * delays add up frame time instead. The remaining stages do their work in Begin.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A stage that waits until something holds.</summary>
public abstract class WaitingStage : TutorialStage
{
    protected abstract bool IsDone { get; }

    public override Result Tick(float deltatime) => IsDone ? Result.SUCCESS : Result.RUNNING;
}

/// <summary>Runs code of the script. What that throws is logged, and the stage has succeeded all the same.</summary>
public sealed class TutorialStage_Action(Action<Container> onBeginWithContainer) : TutorialStage
{
    [Inject] private readonly Container container = null!;

    /// <summary>
    /// Wraps the plain action, so that both forms go through the same Begin and its catch.
    /// </summary>
    public TutorialStage_Action(Action onBegin) : this(_ => onBegin()) { }

    public override void Begin()
    {
        try
        {
            // The catch covers only what is thrown during this call, not what the code puts off to
            // later frames.
            onBeginWithContainer(container);
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception);
        }
    }
}

public sealed class TutorialStage_WaitFunc(Func<bool> onIsDone) : WaitingStage
{
    /// <summary>
    /// Asked again on each tick until it is true, so the function should be cheap and change
    /// nothing.
    /// </summary>
    protected override bool IsDone => onIsDone();
}

public sealed class TutorialStage_WaitFuncWithContainer(Func<Container, bool> onIsDone) : WaitingStage
{
    [Inject] private readonly Container container = null!;

    protected override bool IsDone => onIsDone(container);
}

public class TutorialStage_Delay(float delayTime) : TutorialStage
{
    private float passed;

    /// <summary>
    /// Time is added before the comparison, so a delay of 0 ends on the first tick. With a delay of
    /// 0.5 and ticks of 0.2 it ends on the third, at 0.6. The sum is never reset, so one object
    /// serves for one run.
    /// </summary>
    public override Result Tick(float deltatime) => (passed += deltatime) >= delayTime ? Result.SUCCESS : Result.RUNNING;
}

public sealed class TutorialStage_TimedUpdate(float delayTime, Action<float> onUpdate) : TutorialStage_Delay(delayTime)
{
    public override Result Tick(float deltatime)
    {
        // Runs before the time is checked, so the last tick gets its update too. The deltas
        // together can exceed delayTime, and a callback that adds them up has to allow for that.
        onUpdate(deltatime);
        return base.Tick(deltatime);
    }
}

public sealed class TutorialStage_TouchToSkip : WaitingStage
{
    /// <summary>
    /// Takes mouse button 0 alone; TutorialStage_WaitForAnyClick takes keys as well.
    /// </summary>
    protected override bool IsDone => ZuvoInput.GetMouseButtonDown(0);
}

public sealed class TutorialStage_WaitForAnyClick : WaitingStage
{
    /// <summary>
    /// Listed once for the type, as IsDone may go through them on each tick.
    /// </summary>
    private static readonly Key[] Keys = Enum.GetValues<Key>();

    [Inject] private readonly World world = null!;
    private bool isUp;

    /// <summary>Not in the frame in which it begins: the hostess, who comes a frame late, would come after her own hiding and stay.</summary>
    protected override bool IsDone => isUp && (ZuvoInput.GetMouseButton(0) || ZuvoInput.GetMouseButtonDown(0) || Keys.Any(world.Input.WasPressed));

    /// <summary>
    /// Until two frames have passed isUp is false and input is ignored. A button pressed before and
    /// still held then ends the stage, as IsDone also asks for held buttons.
    /// </summary>
    public override void Begin() => Run.AfterFrames(2, () => isUp = true);
}

public sealed class TutorialStage_WaitForSceneChange(string sceneName) : WaitingStage
{
    [Inject] private readonly SceneLoader scenes = null!;

    /// <summary>
    /// While no scene is current the name is null, which equals no scene's name, and the stage
    /// waits on.
    /// </summary>
    protected override bool IsDone => scenes.Current?.Name == sceneName;
}

public sealed class TutorialStage_PlaySound(AudioClip clip) : TutorialStage
{
    public override void Begin() => SoundManager2D.playOneShotSound(clip);
}

public sealed class TutorialStage_SpawnMusicDJ : TutorialStage
{
    [Inject] private readonly Container container = null!;

    public override void Begin() => container.CreateTree(TutorialResources.tutorialMusicDJ);
}

public sealed class TutorialStage_TransitionToSnapshot(MixerSnapshot targetSnapshot, float timeToReach) : TutorialStage
{
    [Inject] private readonly GameAudioMixerGroupsData mixer = null!;

    public override void Begin() => mixer.Transition(targetSnapshot, timeToReach);
}

public sealed class TutorialStage_Analytics(string tag) : TutorialStage
{
    public override void Begin() => FirstTimeUserExperienceStarter.SendAnalyticsEvent(tag);
}

public sealed class TutorialStage_SetProgressBar(int stageId) : TutorialStage
{
    [Inject] private readonly TutorialProgressBar progressBar = null!;

    /// <summary>
    /// The title's key is made from the number: stage 2 needs a text under TUTORIAL_STAGE_2_TITLE.
    /// </summary>
    public override void Begin() => progressBar.SetStage(stageId, Zuvo.Localization.Translator.T($"TUTORIAL_STAGE_{stageId}_TITLE"));
}

public class TutorialStage_SetTransformActive(string injectId, bool active) : TutorialStage
{
    public override void Begin() => TutorialFilterTag.Find(injectId).Active = active;
}

public sealed class TutorialStage_SetTransformParent(string rectTransformInjectId, string parentRectTransformInjectId) : TutorialStage
{
    /// <summary>
    /// The first tag names what is moved, the second its new parent; both must be found when the
    /// stage begins.
    /// </summary>
    public override void Begin() =>
        TutorialFilterTag.Find(rectTransformInjectId).Transform.SetParent(TutorialFilterTag.Find(parentRectTransformInjectId).Transform);
}
