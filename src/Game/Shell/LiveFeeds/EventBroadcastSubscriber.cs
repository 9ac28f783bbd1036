using DataMainServer.EventBroadcast;
using Engine;
using Externals;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// What other players have just done, on the server's named channels. However many screens watch a channel, the server is
/// asked for it once, and again after every new sign-in.
/// </summary>
public sealed partial class EventBroadcastSubscriber(MainServerConnection mainServer, AuthenticationManager authenticationManager)
    : IInitializable, ITickable
{
    private static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(2);

    private readonly OrderedDictionary<string, ActiveChannel> subs = [];

    /// <summary>One screen's watch on a channel.</summary>
    public sealed class Subscription(Action end)
    {
        /// <summary>The server is told with the next frame, if nobody else watches.</summary>
        public void Unsubscribe() => end();
    }

    public void Initialize()
    {
        mainServer.EventBroadcastService.OnBroadcastEvent += pushed =>
        {
            // The last subscriber may have left while it was on its way.
            if (pushed is { Channel: { } channel, EventData: { } item } && subs.TryGetValue(channel, out var active)) active.HandleData(item);
        };
        authenticationManager.OnAuthenticationStateChanged += (_, _) =>
        {
            if (authenticationManager.AuthenticationState != AuthenticationState.NOT_AUTHENTICATED) return;
            foreach (var channel in subs.Values) channel.HandleUnauthentication();
        };
    }

    public void Tick()
    {
        for (int i = 0; i < subs.Count; i++) subs.GetAt(i).Value.Tick();
    }

    /// <param name="channel">Its name at the server.</param>
    /// <param name="recentItemCount">
    /// The first to ask fixes how many the channel keeps; where screens differ, see <see cref="SetMaxLastItemCount"/>.
    /// </param>
    /// <param name="onInit">The recent items, oldest first: as soon as they are known, and anew after each new sign-in.</param>
    /// <param name="onEvent">Each that comes after them.</param>
    /// <param name="cancellationTarget">The watch ends with it.</param>
    public Subscription Subscribe<T>(
        string channel, int recentItemCount, Action<List<T>> onInit, Action<T> onEvent, CancellationTarget? cancellationTarget = null)
        where T : class, TBase, new()
    {
        var active = GetSubscription(channel);
        var observer = new Observer(
            recentItemCount, items => onInit(Decode<T>(items)), item => onEvent(NetworkUtil.DeserializeThrift<T>(item)),
            cancellationTarget ?? CancellationTarget.CreateEmpty());
        active.AddObserver(observer);
        return new Subscription(() => active.RemoveObserver(observer));
    }

    /// <summary>Asks once, without watching. A request that fails brings no items.</summary>
    public void GetRecentEvents<T>(string channel, int recentItemCount, Action<List<T>> onFetched) where T : class, TBase, new() =>
        mainServer.EventBroadcastService.GetEvents(new GetEventsReq { Channel = channel, GetLastItemCount = recentItemCount })
            .DelayUntilAuthenticated().RetryUponFailure(RetryDelay).NotSettingTargetOnPurpose()
            .OnComplete(answer => onFetched(Decode<T>(answer.LastEvents ?? [])))
            .OnFailed(() => onFetched([]));

    /// <summary>How many recent items a channel keeps. Once, before anybody watches it.</summary>
    public void SetMaxLastItemCount(string channel, int itemCount)
    {
        var active = GetSubscription(channel);
        if (active.MaxLastItemCount is not null)
            throw new InvalidOperationException("MaxLastItemCount was already set for channel: " + channel);
        active.MaxLastItemCount = itemCount;
    }

    private static List<T> Decode<T>(IEnumerable<byte[]> items) where T : class, TBase, new() =>
        [.. items.Select(NetworkUtil.TryDeserializeThrift<T>).OfType<T>()];

    private ActiveChannel GetSubscription(string channel) =>
        subs.TryGetValue(channel, out var active) ? active : subs[channel] = new ActiveChannel(channel, mainServer);
}
