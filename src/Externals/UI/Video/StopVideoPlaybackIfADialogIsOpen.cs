/*
 * Compares the count of shown dialogs with that of the update before, and pauses or resumes the
 * video only when covering begins or ends.
 */
using Engine;

namespace Externals;

/// <summary>A video behind a dialog holds still.</summary>
public sealed class StopVideoPlaybackIfADialogIsOpen : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;

    private VideoPlayer player = null!;
    private bool wasCovered, wasPlaying;

    protected override void OnCreated() => (player, wasCovered) = (GetComponent<VideoPlayer>()!, dialogManager.ShownDialogCount > 0);

    protected override void OnUpdated()
    {
        bool isCovered = dialogManager.ShownDialogCount > 0;
        if (isCovered == wasCovered) return;
        wasCovered = isCovered;
        // Noted only when covering begins, so a video that stood still by then isn't started when
        // the dialogs close.
        if (isCovered) wasPlaying = player.IsPlaying;
        if (wasPlaying && isCovered) player.Pause();
        else if (wasPlaying && player.IsPaused) player.Play();
    }
}
