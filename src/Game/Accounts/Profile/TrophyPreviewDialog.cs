/*
 * Shows a trophy and its name in a small dialog. Build wires the renderer and the label into a
 * panel, SetRing fills both from one trophy ID, and each update renews a request for a high frame
 * rate. The title has no name until SetRing is called.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>One trophy, turning in its niche.</summary>
public sealed class TrophyPreviewDialog : Component
{
    public const string Path = "UI/TrophyPreviewDialog";

    [Inject] private readonly IFrameRateControl frameRateControl = null!;

    public required TrophyRenderUI Trophy { get; init; }

    public required Label NameText { get; init; }

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var preview = new TrophyPreviewDialog { Trophy = new TrophyRenderUI(), NameText = Notice.Title() };
        var panel = Notice.Panel(
            "TrophyPreview", 480,
            Notice.Room(
                "Showcase", 372,
                new ScreenObject("Niche") { Place = (At.Bottom, 0, 4, 320, 356), Components = [new Niche()] },
                new ScreenObject("Trophy") { Place = (At.Bottom, 0, 28, 280, 280), Components = [preview.Trophy] }),
            Notice.Row(preview.NameText), Notice.Close(dialog));
        panel.AddComponent(preview);
        return DialogScreen.Around(dialog, panel);
    }

    public void SetRing(string trophyId)
    {
        Trophy.SetTrophyId(trophyId);
        NameText.Text = TrophyUtil.GetTrophyName(trophyId);
    }

    /// <summary>
    /// Each call asks for only 0.1 seconds, so the high rate is kept up while this component
    /// updates and needs no switching off.
    /// </summary>
    protected override void OnUpdated() => frameRateControl.BurstToHighFPS(0.1f);
}
