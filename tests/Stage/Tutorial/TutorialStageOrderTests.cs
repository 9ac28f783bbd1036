/*
 * Checks the order in which TutorialState calls its stages, by letting noting stages write into
 * one shared list that Frame reads back as a line of text.
 */
using Engine;
using Game;

namespace Tests.Stage;

public sealed class TutorialStageOrderTests
{
    private readonly TutorialState state = new();
    private readonly List<string> calls = [];

    /// <summary>
    /// Emptied before each round, so the result holds the calls of this one frame alone.
    /// </summary>
    private string Frame()
    {
        calls.Clear();
        state.ProcessStages(1, new Container());
        return string.Join(' ', calls);
    }

    [Fact]
    public void A_stage_that_is_thrown_away_is_cancelled_and_never_ended_even_by_itself()
    {
        // Stage a clears the list from within its own Begin. It is then cancelled, without its end
        // being called, and b leaves no mark.
        state.AddTutorialStages([Step("a", begin: state.ClearTutorialStages), Step("b")]);
        Assert.Equal("a( a!", Frame());
        Assert.False(state.HasSteps);
    }

    private Noting Step(string name, int frames = 1, Action? begin = null) => new(calls, name, frames, begin);

    private sealed class Noting(List<string> calls, string name, int frames, Action? begin) : TutorialStage
    {
        public override void Begin()
        {
            calls.Add(name + "(");
            begin?.Invoke();
        }

        public override Result Tick(float deltatime) => --frames > 0 ? Result.RUNNING : Result.SUCCESS;

        public override void End() => calls.Add(name + ")");

        public override void Cancel() => calls.Add(name + "!");
    }
}
