using Engine;

namespace Game;

/// <summary>Notices that a season which the player could see has ended. From then on the pass is hidden until the next one is known.</summary>
public sealed class BattlePassEndedInformer(BattlePassRepresentation pass, UserRepStorage user, World world) : ITickable
{
    private const int FramesBetweenChecks = 30;

    private string? seenSeason, endedSeason;

    public event Action? OnEnded;

    public bool ShouldHideAllDialogs => endedSeason is not null && pass.PassInfo?.GameEventId == endedSeason;

    public void Tick()
    {
        if (ShouldHideAllDialogs || world.Time.FrameCount % FramesBetweenChecks != 0) return;
        string? running = pass.RunningSeason?.Guid;
        if (seenSeason is null || seenSeason == running)
        {
            // A change to a beginner's account hides the pass too, but ends nothing.
            seenSeason = user.UserRepData?.Level >= BattlePassHelper.REQUIRED_LVL ? running : null;
            return;
        }
        (endedSeason, seenSeason) = (seenSeason, null);
        OnEnded?.Invoke();
    }
}
