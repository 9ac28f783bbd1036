/*
 * Builds a hidden panel with a message, a middle part and two buttons, and fades it in on request
 * with the caller's two actions. BuildV1 and BuildV2 differ only in name and middle part; both
 * place this same component, its group and its buttons, so one instance serves for one of them.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks a delighted player to say so in the store: in words alone, or with five stars.</summary>
public sealed class RateUsOnStorePanel : Component
{
    private readonly GroupAlpha group = new();

    private readonly GlazedButton
        notNowButton = new() { Text = LocText.RATE_US_SKIP_BUTTON_TEXT },
        okButton = new() { Text = LocText.RATE_US_LEAVE_RATING_ON_STORE, Kind = ButtonKind.Lemon };

    public ScreenObject BuildV1() => Build("OnStoreV1", Notice.Row(Notice.Text(LocText.RATE_US_FOOTER)));

    /// <summary>
    /// Places run from -2 to 2: the middle star is 84 wide at height 6, the outer ones 84 - 20 = 64
    /// wide at 6 - 16 = -10.
    /// </summary>
    public ScreenObject BuildV2() => Build("OnStoreV2", Notice.Room("Stars", 92, [.. Enumerable.Range(-2, 5).Select(Star)]));

    public void Show(Action onRateOnStore, Action onNotNow)
    {
        // Handlers are added, not replaced, so a second Show would make one press act twice.
        okButton.Clicked += onRateOnStore;
        notNowButton.Clicked += onNotNow;
        (group.Alpha, SceneObject.Active) = (0, true);
        group.FadeTo(1, 0.25f).Ease(Ease.OutSine);
    }

    /// <summary>They stand in an arch, the largest in the middle.</summary>
    private static ScreenObject Star(int place) => new("Star")
    {
        Place = (At.Center, place * 80, 6 - (4 * place * place), 84 - (10 * Math.Abs(place)), 84 - (10 * Math.Abs(place))),
        Components = [new ThingGraphic { Thing = RateUsStar.Picture }],
    };

    private ScreenObject Build(string name, ScreenObject middle) => new(name)
    {
        Active = false,
        Components = [new ColumnLayout { Spacing = 12, ExpandWidth = true }, group, this],
        Children = [Notice.Row(Notice.Text(LocText.RATE_US_ON_STORE_MESSAGE)), middle, Notice.Buttons(notNowButton, okButton)],
    };
}
