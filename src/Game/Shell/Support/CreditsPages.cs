/*
 * Builds the credits dialog and decides which of its link buttons show. Build puts the look
 * together and adds both the CreditsDialog and this component to the panel. Once the component has
 * started, it works out each address, stores it in the CreditsDialog and connects the button to
 * the method there that opens it.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>This game's credits: their look, and the pages to which they lead. A page without an address has no button.</summary>
public sealed class CreditsPages : Component
{
    public const string Path = "UI/CreditsDialog";

    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly ServerPages pages = null!;

    /// <summary>
    /// Build places these same two labels in the panel, so what is written to them through the
    /// CreditsDialog appears there.
    /// </summary>
    private readonly CreditsDialog credits = new()
    {
        TextBuildNo = Writing.Line("", Theme.Plain(16), At.Center), TextBuildDate = Writing.Line("", Theme.Plain(16), At.Center),
    };

    private readonly GlazedButton
        website = new() { Text = LocText.SETTINGS_WEBSITE, Kind = ButtonKind.Lemon },
        news = new() { Text = LocText.SETTINGS_TWITTER },
        community = new() { Text = LocText.SETTINGS_FACEBOOK };

    public static ScreenObject Build()
    {
        // Both come first because the panel refers to them: its close button needs the dialog, its
        // link buttons belong to this component.
        var (dialog, own) = (new DialogSimple(), new CreditsPages());
        var panel = Notice.Panel(
            "Credits",
            680,
            Notice.View(StallLook.Seaside(static canvas => Things.Die.Paint(canvas, 0, 4, 140), hasLedge: true), 200),
            Notice.Row(Notice.Title(LocText.BACKGAMMON_MIRVENS_HEADER)),
            Notice.Row(Notice.Text(Translator.T(LocKey.SETTINGS_APP_VERSION, ApplicationVersion.Name))),
            BonusLook.Line(24, own.credits.TextBuildNo!, own.credits.TextBuildDate!),
            Notice.Buttons(own.community, own.news, own.website),
            Notice.Close(dialog));
        panel.AddComponent(own.credits);
        panel.AddComponent(own);
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>
    /// Addresses are settled here and not in Build, where the injected server and pages aren't
    /// there yet.
    /// </summary>
    protected override void OnStarted()
    {
        // The assignment inside the call stores the address in the CreditsDialog and hands the
        // same value to Offer.
        Offer(website, credits.ZuvoWebsite = AddressOf(""), credits.UI_ZuvoWebsite);
        Offer(news, credits.ZuvoTwitterPage = AddressOf("news"), credits.UI_ZuvoTwitterPage);
        // This address comes from the remote configuration and gets no language added. If none is
        // set it is empty, and the button stays hidden.
        Offer(community, credits.ZuvoFacebookPage = FirebaseRemote.String(FirebaseRemoteKeysOfAddresses.CommunityPageUrl, "") ?? "",
            credits.UI_ZuvoFacebookPage);
    }

    /// <summary>
    /// An empty address switches off the button's whole object, so the handler attached below can't
    /// be reached by a click.
    /// </summary>
    private static void Offer(Button button, string address, Action open)
    {
        button.SceneObject.Active = address.Length > 0;
        button.Clicked += open;
    }

    /// <summary>
    /// Null from the server becomes "", which hides the button. Otherwise an address ending in
    /// "news" gets "?lang=" and the current language.
    /// </summary>
    private string AddressOf(string page) => server.Web(page) is { } address ? pages.InPlayersLanguage(address) : "";
}
