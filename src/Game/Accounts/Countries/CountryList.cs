/*
 * Lists the world and the countries as rows with toggles, and keeps at most one of them chosen.
 * Fill builds the rows through Add, which also records them in countryListItems, and then asks the
 * server which country the IP address belongs to. A click on a row, the initial code and the
 * auto-detect button all go through MarkItemAsSelected, which moves Selected and the toggles
 * together. Detected only remembers the answer for the button; it doesn't change the choice by
 * itself. The owner of the list reads Selected when its accept button is clicked.
 */
using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>A country in a list.</summary>
public sealed class CountryListItem : Component
{
    public required Label Flag { get; init; }

    public required Label CountryName { get; init; }

    public required Toggle CountryToggle { get; init; }

    /// <summary>In lower case, or <see cref="CountryList.WorldCode"/>.</summary>
    public string CountryCode { get; private set; } = "";

    public string FlagSprite => Flag.Text;

    /// <summary>
    /// The name as the row shows it. Add takes it from GetCountryName, so it is in the player's
    /// language and not always English.
    /// </summary>
    public string NameEnglish => CountryName.Text;

    public void SetCountryItem(string flag, string nameEnglish, string code) =>
        (Flag.Text, CountryName.Text, CountryCode, SceneObject.Name) = (flag, nameEnglish, code, code);
}

/// <summary>The world and all countries, of which one can be chosen: the body of both country dialogs.</summary>
public sealed partial class CountryList : ZuvoBehaviour
{
    public const string WorldCode = "world", NoCountry = "??";

    private const float SpinnerSeconds = 0.3f, SnapSeconds = 1;

    private readonly List<CountryListItem> countryListItems = [];

    [Inject] private readonly CountryNameFinder countryNameFinder = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly Container container = null!;
    /// <summary>
    /// Null until the server answers or fails; until then the button chooses the world, as
    /// MarkItemAsSelected does for null.
    /// </summary>
    private string? autoDetectedCountry;

    public required Template<CountryListItem> RowTemplate { get; init; }

    public required Transform Rows { get; init; }

    public required ScrollRectPosition CountryScroll { get; init; }

    public required FadeInOut LoadingSpinner { get; init; }

    public required Button AcceptButton { get; init; }

    public required Button AutoDetectButton { get; init; }

    public CountryListItem? Selected { get; private set; }

    /// <param name="initialCode">Chosen at first, if it has a row.</param>
    /// <param name="worldName">In place of "International".</param>
    public void Fill(string? initialCode, string? worldName = null)
    {
        // The rows must exist before MarkItemAsSelected searches them. A second call of Fill would
        // add the rows and the button's handler again.
        Add(WorldCode, flagLoader.GetWorldFlag(), worldName);
        foreach (string code in countryNameFinder.Codes) Add(code, flagLoader.GetFlag(code) ?? "", worldName);
        MarkItemAsSelected(initialCode, scrollTo: true);
        AutoDetectButton.Clicked += () => MarkItemAsSelected(autoDetectedCountry, scrollTo: true);
        mainServer.UserService.GetCountryCodeByIp(new GetCountryCodeByIpReq()).SetTarget(this)
            .OnComplete(answer => Detected(answer.CountryCode2Chars))
            .OnFailed(() =>
            {
                // Without an answer, the country in the player's own data serves the button
                // instead.
                Detected(userRepStorage.UserRepData?.CountryCode);
                LogUtil.LogError("Failed to get country code by IP.");
            });
    }

    private void Add(string code, string flag, string? worldName)
    {
        var row = container.Create(RowTemplate, Rows);
        row.SetCountryItem(flag, countryNameFinder.GetCountryName(code, worldName), code);
        // The new value is ignored on purpose: a click that turns the chosen row off comes here
        // too, and turns it on again.
        row.CountryToggle.ValueChanged += _ => MarkItemAsSelected(code, scrollTo: false);
        countryListItems.Add(row);
    }

    private void Detected(string? code)
    {
        autoDetectedCountry = code;
        LoadingSpinner.FadeOut(SpinnerSeconds);
    }

    private void MarkItemAsSelected(string? code, bool scrollTo)
    {
        // Rows hold lower-case codes, so "US" is sought as "us", while null, "" and "??" all mean
        // the world.
        string wanted = code is null or "" or NoCountry ? WorldCode : code.ToLowerInvariant();
        // A code without a row leaves the former choice as it was, which may be none.
        if (countryListItems.Find(item => item.CountryCode == wanted) is not { } row) return;
        // The old row goes off before the new one goes on, so that choosing the same row twice
        // leaves it on. Both are set quietly because ValueChanged leads back to this method.
        Selected?.CountryToggle.SetQuietly(false);
        Selected = row;
        row.CountryToggle.SetQuietly(true);
        // New rows have their places only in the next frame.
        if (scrollTo) RunNextFrame(() => CountryScroll.ScrollTo(row.Rect, animate: true, scrollTime: SnapSeconds));
    }
}
