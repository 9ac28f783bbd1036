using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>Writes a translated text with one value into the label beside it, once.</summary>
public sealed class TextLocalizerWithArgs : ZuvoBehaviour
{
    public string LocKey { get; init; } = "";

    public string Arg { get; init; } = "";

    protected override void OnStarted() => GetComponent<Label>()?.Text = Translator.T(LocKey, Arg);
}
