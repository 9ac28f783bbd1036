using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The claims whose advert was watched and that aren't paid yet. They outlive their dialogs, until the program ends.</summary>
public sealed class WatchAdToDoubleDialogStateCacher
{
    private readonly List<Delegate> owed = [];

    public WatchAdToDoubleDialogStateCacher(UserRepStorage user) => user.OnPlayerChanged += owed.Clear;

    public bool Has<T>() => owed.OfType<Func<RpcEventDistributor<T>>>().Any();

    public void Register<T>(Func<RpcEventDistributor<T>> forAdClaim)
    {
        if (!owed.Contains(forAdClaim)) owed.Add(forAdClaim);
    }

    public void Unregister<T>(Func<RpcEventDistributor<T>> forAdClaim) => owed.Remove(forAdClaim);

    /// <summary>Sends the oldest owed claim with this kind of answer again, if there is one.</summary>
    public void HandleAdWatchedIfHasTickets<T>()
    {
        if (owed.OfType<Func<RpcEventDistributor<T>>>().FirstOrDefault() is { } claim)
            claim().OnSuccess.AddSubscriber(_ => Unregister(claim));
    }
}
