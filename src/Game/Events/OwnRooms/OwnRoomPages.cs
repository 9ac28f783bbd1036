using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Where the menu shows blitz, hypergammon and the VIP table.</summary>
public static class OwnRoomPages
{
    public static readonly EventPage
        Blitz = During(EventTheme.Blitz, BlitzDialog.Path, static card => card.Note.Text = LocText.PLAY_NOW_TEXT),
        Vip = During(EventTheme.Vip, VipMirvensDialog.Path, static card => card.SceneObject.AddComponent(new VipStake(card.Note))),
        Hypergammon = During(
            EventTheme.Hypergammon, HypergammonDialog.Path, static card => card.SceneObject.AddComponent(new HypergammonWins(card)),
            static () => new HypergammonTimerUI());

    private static EventPage During(EventTheme theme, string dialog, Action<EventCard> fill, Func<Countdown>? clock = null) => new(
        theme.Kind, menu => menu.Resolve<GameEventsManager>().IsEventActive(theme.Kind), () =>
        {
            var page = EventPages.Card(theme, out var card, clock?.Invoke());
            page.AddComponent(new OpensEventDialog(dialog));
            fill(card);
            return page;
        });

    private sealed class VipStake(Label text) : Component
    {
        [Inject] private readonly RoomInfosRepresentation roomInfos = null!;

        protected override void OnStarted()
        {
            if (roomInfos.FindVipRoomInfo() is { } room)
                text.Text = Translator.T(LocKey.PLAYWITHFRIENDS_BET, CoinFormats.Short(room.BetCoins));
        }
    }

    private sealed class HypergammonWins(EventCard card) : Component
    {
        [Inject(GameEventId.HYPERGAMMON)] private readonly UniversalEventManager manager = null!;

        protected override void OnStarted()
        {
            manager.OnStateReceived += Refresh;
            Refresh(null);
            // A sign-in tells nothing of the wins.
            if (manager.CachedState is null) manager.ReceiveEventProgressRequest();
        }

        protected override void OnDestroyed() => manager.OnStateReceived -= Refresh;

        private void Refresh(object? state) =>
            (card.Note.Text, card.Badge) = (
                $"{HypergammonDialog.WinsOfRound(manager)} / {HypergammonDialog.WinsPerReward}", manager.HasRewardToClaim ? "1" : "");
    }
}
