using Engine;
using Externals;

namespace Game;

/// <summary>Beside a <see cref="GlazedButton"/>: shows a country, and lets the player choose another.</summary>
public sealed class CountryButton : Component
{
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly CountryNameFinder countryNames = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    /// <summary>What no country is called here, if not "International".</summary>
    public string? NoCountryText { get; init; }

    /// <summary>Two capitals, or <see cref="CountryList.NoCountry"/>.</summary>
    public string Code { get; private set; } = CountryList.NoCountry;

    public void Set(string? code)
    {
        bool isNone = string.IsNullOrEmpty(code) || code.Equals(CountryList.WorldCode, StringComparison.OrdinalIgnoreCase);
        Code = isNone ? CountryList.NoCountry : code!.ToUpperInvariant();
        GetComponent<GlazedButton>()!.Text =
            $"{flagLoader.GetFlag(Code) ?? flagLoader.GetWorldFlag()}  {countryNames.GetCountryName(Code, NoCountryText)}";
    }

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () =>
        dialogManager.CreateDialog<CountrySelectDialog>(CountrySelectDialog.Path)!.Set(Code, row => Set(row.CountryCode), NoCountryText);
}
