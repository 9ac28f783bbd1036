using Engine;
using Externals;

namespace Game;

/// <summary>A hint that waits for a quiet moment, shows itself for a few seconds and, as a rule, never again on this device.</summary>
public sealed class PopupSpeechCloud : ZuvoBehaviour
{
    private const float FadeTime = 0.25f, AskAgainAfter = 1;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly SequenceRunner? sequenceRunner = null;

    [StoredAs("SpeechCloud")]
    public enum Id { BoardForWins = 0 }

    public enum ShowMode { ShowOnce, ShowEachTime }

    public Id CloudId { get; init; }

    public ShowMode Mode { get; init; }

    /// <summary>On an object of its own, with a <see cref="GroupAlpha"/> and a <see cref="Bubble"/>.</summary>
    public required FadeInOut SpeechCloud { get; init; }

    /// <summary>A tap on any of them ends it early.</summary>
    public IReadOnlyList<Button> HideCloudButtons { get; init; } = [];

    public float InitialDelay { get; init; }

    public float HideAfterSecs { get; init; } = 5;

    public int RequiredLvlToShow { get; init; }

    /// <summary>Where it moves before it shows.</summary>
    public Transform? PositionToSet { get; init; }

    public static string GetPrefsKey(Id id) => $"ot_sc_{(int)id}";

    public static bool WasShown(Id id) => ZuvoPlayerPrefs.GetBool(GetPrefsKey(id));

    public void TryShow(float delaySecs)
    {
        if ((userRepStorage.UserRepData?.Level ?? 0) < RequiredLvlToShow) return;
        if (Mode == ShowMode.ShowOnce && WasShown(CloudId))
        {
            SceneObject.Active = false;
            return;
        }
        if (PositionToSet is not null) Transform.Position = PositionToSet.Position;
        RunAfter(delaySecs, ShowWhenQuiet);
    }

    public void HideAndUnsub()
    {
        foreach (var button in HideCloudButtons) button.Clicked -= HideAndUnsub;
        SpeechCloud.FadeOut(FadeTime);
    }

    protected override void OnStarted() => TryShow(InitialDelay);

    private void ShowWhenQuiet()
    {
        if (dialogManager.CreatedDialogCount > 0 || sequenceRunner?.GetCount() > 0)
        {
            RunAfter(AskAgainAfter, () => TryShow(0));
            return;
        }
        ZuvoPlayerPrefs.SetBool(GetPrefsKey(CloudId), true);
        SpeechCloud.FadeIn(FadeTime);
        foreach (var button in HideCloudButtons) button.Clicked += HideAndUnsub;
        RunAfter(HideAfterSecs, HideAndUnsub);
    }
}
