using Engine;

namespace Zuvo.Localization;

/// <summary>Tells whoever looks through a screen that a text is meant to stay untranslated.</summary>
public sealed class IgnoreLocalizationChecks : Component;
