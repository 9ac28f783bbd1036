/*
 * Set must come before OnStarted: it fills in the title and marks the dialog as initialized, and
 * without that mark OnStarted logs an error and closes it.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Says what the player waits for. Only who opened it closes it.</summary>
public sealed partial class LoadingProgressDialog : ZuvoBehaviour
{
    public const string Path = "UI/LoadingProgressDialog";

    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// Tells a missing Set from an empty title, which is accepted.
    /// </summary>
    private bool initialized;

    public required Label TitleText { get; init; }

    public void Set(string title)
    {
        initialized = true;
        TitleText.Text = title;
    }

    public void CloseDialog() => dialog.CloseDialog();

    protected override void OnStarted()
    {
        if (initialized) return;
        LogUtil.LogError("LoadingDialog not initialized, aborting showing the dialog.");
        CloseDialog();
    }
}
