using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class MenuEventView
{
    public static ScreenObject Build()
    {
        var snap = new ZuvoHorizontalScrollSnap_Dynamic();
        var soon = Placeholder("ComingSoon", Things.Calendar, LocText.EVENTS_COMING_SOON, LocText.EVENTS_COMING_SOON_NOTE);
        var tooLow = Placeholder("TooLowLevel", Emblems.Kite, LocText.EVENTS_LOCKED, Translator.T(LocKey.REQUIRED_ROOM_LEVEL, EventsLevel));
        tooLow.AddComponent(new PromoteStarterPackWhileLocked(EventsLevel, LocKey.LOCKED_EVENTS));
        var pager = CardPager.Events(snap, [soon, tooLow]);
        var refresher = snap.SceneObject.AddComponent(new ZuvoHorizontalScrollSnap_DynamicWithPaginationAndAutoRefresh());
        snap.SceneObject.AddComponent(new AutoPageSwitcher());
        pager.AddComponent(new MenuEventView { Pages = snap, Refresher = refresher, EventComingSoonView = soon, TooLowLevelView = tooLow });
        pager.AddComponent(new EventPages());
        return pager;
    }

    private static ScreenObject Placeholder(string name, Thing thing, string title, string note) => new(name)
    {
        Active = false,
        Components =
        [
            new EventCard
            {
                Picture = StallLook.Seaside(canvas => thing.Paint(canvas, 0, 0, 140)), Title = { Text = title }, Note = { Text = note },
            },
        ],
    };
}
