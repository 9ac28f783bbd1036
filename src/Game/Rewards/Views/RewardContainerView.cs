using DataMainServer.ClaimableReward;
using Engine;
using Externals;

namespace Game;

/// <summary>A row of rewards that can fly home one after the other. A layout on its object places them.</summary>
public sealed class RewardContainerView : ZuvoBehaviour
{
    /// <summary>Seconds after the last start at which a flight that has not reported is given up.</summary>
    private const float Patience = 4;

    private readonly List<RewardViewBase> rewardViews = [];
    [Inject] private readonly Container instantiator = null!;

    public Template<RewardViewBase> Template { get; init; } = new(static () => RewardViewLook.Tile());

    /// <summary>Adds them to those it shows.</summary>
    public void Set(IEnumerable<Reward> rewards)
    {
        foreach (var reward in rewards)
        {
            var view = instantiator.Create(Template, Transform);
            view.Set(reward);
            rewardViews.Add(view);
        }
    }

    public void AnimateEarningOfAllRewards(float delaysInBetweenSecs, Action? onDone)
    {
        var views = rewardViews.FindAll(view => view.CanAnimateEarning());
        if (views.Count == 0)
        {
            Done();
            return;
        }
        foreach (var (index, view) in views.Index())
            RunAfter(index * delaysInBetweenSecs, () => view.AnimateEarningOfReward(view == views[^1] ? Done : null));
        RunAfter((views.Count * delaysInBetweenSecs) + Patience, Done);

        void Done() => Interlocked.Exchange(ref onDone, null)?.Invoke();
    }
}
