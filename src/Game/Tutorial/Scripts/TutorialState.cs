using Engine;
using Externals;

namespace Game;

/// <summary>Runs the stages of a tutorial one after the other, across scenes. One that fails is reported and passed over.</summary>
public sealed class TutorialState
{
    private readonly Queue<TutorialStage> stages = [];
    private TutorialStage? currentStage;

    /// <summary>A tutorial is under way: popups wait.</summary>
    public bool HasSteps => currentStage is not null || stages.Count > 0;

    /// <summary>The one that was begun last.</summary>
    public string? Name { get; private set; }

    /// <summary>Takes the place of the stages that wait. The one that runs goes on to its end.</summary>
    public void SetTutorialStages(IEnumerable<TutorialStage> script, string tutorialName)
    {
        LogUtil.Log("Starting tutorial: " + tutorialName);
        Name = tutorialName;
        stages.Clear();
        AddTutorialStages(script);
    }

    public void AddTutorialStage(TutorialStage stage) => stages.Enqueue(stage);

    public void AddTutorialStages(IEnumerable<TutorialStage> script)
    {
        foreach (var stage in script) stages.Enqueue(stage);
    }

    public void ClearTutorialStages()
    {
        stages.Clear();
        var running = currentStage;
        currentStage = null;
        running?.Cancel();
    }

    /// <summary>Stages that finish at once run back to back within the same frame.</summary>
    public void ProcessStages(float deltatime, Container diContainer)
    {
        if (currentStage is not null) Advance(currentStage, deltatime, beginIn: null);
        while (currentStage is null && stages.TryDequeue(out currentStage)) Advance(currentStage, deltatime, diContainer);
    }

    private void Advance(TutorialStage stage, float deltatime, Container? beginIn)
    {
        try
        {
            if (beginIn is not null)
            {
                beginIn.Inject(stage);
                stage.Begin();
            }
            // A stage may end the whole tutorial, and so itself, in any of its calls.
            if (currentStage != stage || stage.Tick(deltatime) == TutorialStage.Result.RUNNING || currentStage != stage) return;
            currentStage = null;
            stage.End();
        }
        catch (Exception exception)
        {
            currentStage = null;
            LogUtil.LogException(exception, "Failed to run tutorial stage: " + stage.GetType().Name);
        }
    }
}

/// <summary>Each scene has one, which carries the tutorial on with that scene's services.</summary>
public sealed class TutorialRunner(Container diContainer, TutorialState tutorialState, World world) : ITickable
{
    public void Tick() => tutorialState.ProcessStages(world.Time.Delta, diContainer);
}
