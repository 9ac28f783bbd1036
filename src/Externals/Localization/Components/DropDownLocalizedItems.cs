using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>Fills the choice beside it with translated options. Those that are no keys stay as they are.</summary>
public sealed class DropDownLocalizedItems : ZuvoBehaviour
{
    public IReadOnlyList<string> LocalizedItems { get; init; } = [];

    protected override void OnCreated()
    {
        var dropdown = GetComponent<DropDown>() ?? throw new InvalidOperationException($"{Name} has no choice to fill.");
        dropdown.Options = [.. LocalizedItems.Select(static item => Translator.Instance.HasKey(item) ? Translator.T(item) : item)];
    }
}
