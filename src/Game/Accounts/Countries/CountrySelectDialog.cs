/*
 * Wraps a CountryList in a dialog and reports the accepted row through a callback. The opener
 * calls Set after creating the dialog; OnStarted then passes those values to Fill, so a later Set
 * would no longer change the rows.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Hands a country back to whoever opened it.</summary>
public sealed class CountrySelectDialog : Component
{
    public const string Path = "UI/CountrySelectDialog";

    [Inject] private readonly IDialog dialog = null!;
    private string? initialCode, worldName;
    private Action<CountryListItem>? onSelected;

    private CountryList Countries => GetComponent<CountryList>()!;

    public static ScreenObject Build() => CountryList.Dialog(LocText.COUNTRY, new CountrySelectDialog());

    /// <summary>Before its first frame.</summary>
    public void Set(
        string? initialData, Action<CountryListItem>? onCountryCodeSelected, string? tranlsatedTextToOverrideWorldFlag = null) =>
        (initialCode, onSelected, worldName) = (initialData, onCountryCodeSelected, tranlsatedTextToOverrideWorldFlag);

    protected override void OnStarted()
    {
        Countries.Fill(initialCode, worldName);
        Countries.AcceptButton.Clicked += SelectCountryCode;
    }

    private void SelectCountryCode()
    {
        // Nothing is chosen if the initial code had no row and the player clicked none; the dialog
        // then stays open.
        if (Countries.Selected is not { } row) return;
        onSelected?.Invoke(row);
        // Cleared so that a second click while the dialog closes doesn't report the choice twice.
        onSelected = null;
        dialog.CloseDialog();
    }
}
