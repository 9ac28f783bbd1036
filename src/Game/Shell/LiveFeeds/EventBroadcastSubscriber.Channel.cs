using DataMainServer.EventBroadcast;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

public sealed partial class EventBroadcastSubscriber
{
    /// <summary>Items stay bytes until they reach one of these, which knows their kind.</summary>
    private sealed record Observer(int LastItemCount, Action<IEnumerable<byte[]>> Init, Action<byte[]> Data, CancellationTarget Target);

    /// <summary>Keeps the server's subscription to one channel in step with whether anybody watches it.</summary>
    private sealed class ActiveChannel(string channel, MainServerConnection mainServer)
    {
        private readonly List<Observer> observers = [];
        private List<byte[]> lastEvents = [];
        private State currentState;

        private enum State { Unsubscribed, Subscribing, Subscribed, Unsubscribing }

        public int? MaxLastItemCount { get; set; }

        public void AddObserver(Observer observer)
        {
            MaxLastItemCount ??= observer.LastItemCount;
            if (observer.LastItemCount > MaxLastItemCount)
            {
                throw new InvalidOperationException($"Use SetMaxLastItemCount({channel}, {observer.LastItemCount}) before trying to sub "
                    + $"with an amount that high. Subcribed/Set amount was {MaxLastItemCount}");
            }
            observers.Add(observer);
            if (currentState == State.Subscribed) ZuvoRun.TryRun("AddObserverOnInit", () => Init(observer));
        }

        public void RemoveObserver(Observer observer) => observers.Remove(observer);

        public void Tick()
        {
            observers.RemoveAll(static observer => observer.Target.IsCancelled);
            if (!mainServer.IsAuthenticated) currentState = State.Unsubscribed;
            else if (observers.Count == 0 && (currentState is State.Subscribing or State.Subscribed)) Unsubscribe();
            else if (observers.Count > 0 && (currentState is State.Unsubscribed or State.Unsubscribing)) Subscribe();
        }

        public void HandleUnauthentication()
        {
            if (observers.Count > 0) currentState = State.Unsubscribed;
        }

        public void HandleData(byte[] item)
        {
            lastEvents.Add(item);
            if (MaxLastItemCount is { } most && lastEvents.Count > most) lastEvents.RemoveRange(0, lastEvents.Count - most);
            Tell(nameof(HandleData), observer => observer.Data(item));
        }

        private void Subscribe()
        {
            currentState = State.Subscribing;
            mainServer.EventBroadcastService.Subscribe(new SubscribeReq { Channel = channel, GetLastItemCount = MaxLastItemCount ?? 0 })
                .DelayUntilAuthenticated().RetryUponFailure(RetryDelay).NotSettingTargetOnPurpose()
                .OnComplete(HandleSubscribtionComplete)
                .OnFailed(() => GiveUp(State.Subscribing));
        }

        private void HandleSubscribtionComplete(SubscribeRes answer)
        {
            (currentState, lastEvents) = (State.Subscribed, answer.LastEvents ?? []);
            Tell(nameof(HandleSubscribtionComplete), Init);
        }

        private void Unsubscribe()
        {
            currentState = State.Unsubscribing;
            // Also when it was subscribed to again meanwhile: who knows which of the two the server heard last?
            mainServer.EventBroadcastService.Unsubscribe(new UnsubscribeReq { Channel = channel })
                .RetryUponFailure(RetryDelay).NotSettingTargetOnPurpose()
                .OnComplete(_ => currentState = State.Unsubscribed)
                .OnFailed(() => GiveUp(State.Unsubscribing));
        }

        private void GiveUp(State attempt)
        {
            if (currentState == attempt) currentState = State.Unsubscribed;
        }

        private void Init(Observer observer) => observer.Init(lastEvents.TakeLast(observer.LastItemCount));

        /// <summary>An observer may fail, or make itself and others come and go, without keeping the news from the rest.</summary>
        private void Tell(string occasion, Action<Observer> news)
        {
            foreach (var observer in observers.ToArray())
            {
                if (observer.Target.IsValid && observers.Contains(observer)) ZuvoRun.TryRun($"{occasion}({channel})", () => news(observer));
            }
        }
    }
}
