using Engine;

namespace Externals;

/// <summary>The music of a dialog in which one stays for minutes. It comes and goes with the dialog.</summary>
public sealed class PageMusic : DialogMusic
{
    [Inject] private readonly IDialog dialog = null!;
    private bool isOver;

    protected override string SnapshotName => GameAudioMixerGroupsData.PageMusic;

    protected override MixerGroup Group => GroupsData.Page;

    public override void Stop()
    {
        if (isOver) return;
        isOver = true;
        base.Stop();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        dialog.OnFadingOut += Stop;
        Play();
    }

    // A change of scene takes the dialog without a fade.
    protected override void OnDestroyed()
    {
        if (!isOver) GoBack();
    }
}
