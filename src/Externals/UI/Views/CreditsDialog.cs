using Engine;

namespace Externals;

/// <summary>Shows which build this is, and leads to the maker's pages.</summary>
public sealed class CreditsDialog : Component
{
    public Label? TextBuildNo { get; set; }

    public Label? TextBuildDate { get; set; }

    /// <summary>The addresses of the maker's pages.</summary>
    public string ZuvoFacebookPage { get; set; } = "";

    public string ZuvoTwitterPage { get; set; } = "";

    public string ZuvoWebsite { get; set; } = "";

    public void UI_ZuvoFacebookPage() => ZuvoUrlOpener.Open(ZuvoFacebookPage);

    public void UI_ZuvoTwitterPage() => ZuvoUrlOpener.Open(ZuvoTwitterPage);

    public void UI_ZuvoWebsite() => ZuvoUrlOpener.Open(ZuvoWebsite);

    protected override void OnStarted()
    {
        var build = ZuvoBuildInfoJSON.Get();
        TextBuildNo?.Text = build.BuildNo;
        TextBuildDate?.Text = build.BuildDate;
    }
}
