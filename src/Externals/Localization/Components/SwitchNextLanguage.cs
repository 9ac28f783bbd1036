using Externals;

namespace Zuvo.Localization;

/// <summary>A place in the process for what tries out one language after another; it does nothing by itself.</summary>
public sealed class SwitchNextLanguage : ZuvoBehaviourSingleton<SwitchNextLanguage>;
