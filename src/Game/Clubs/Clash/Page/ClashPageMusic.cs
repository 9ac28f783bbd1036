/*
 * Ties the music to the component's enabled time, and meanwhile checks at each dialog added or
 * removed whether the page is covered.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Plays the clash's music while its page is in front, or under another of the clash's dialogs.</summary>
public sealed class ClashPageMusic : Component
{
    [Inject] private readonly ClubClashMusic music = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;

    protected override void OnEnabled()
    {
        dialogManager.OnDialogAdded += FollowDialogs;
        dialogManager.OnDialogRemoved += FollowDialogs;
        music.Play();
    }

    protected override void OnDisabled()
    {
        dialogManager.OnDialogAdded -= FollowDialogs;
        dialogManager.OnDialogRemoved -= FollowDialogs;
        music.Stop();
    }

    /// <summary>
    /// Which dialog changed does not matter, since the foremost one is looked up afresh.
    /// </summary>
    private void FollowDialogs(IDialog changed)
    {
        // No foremost dialog counts as covered. Otherwise this dialog, or one with "ClubClash" in
        // its object's name, keeps the music on.
        bool isCovered =
            dialogManager.ForemostDialog is not { } foremost || (foremost != dialog && !foremost.SceneObject.Name.Contains("ClubClash"));
        if (isCovered && music.IsPlaying) music.Stop();
        else if (!isCovered && !music.IsPlaying) music.Play();
    }
}
