namespace Zuvo.Localization;

/// <summary>Values for the named placeholders of a text, in the order in which they are put in.</summary>
public sealed class NamedArgs : OrderedDictionary<string, object>;
