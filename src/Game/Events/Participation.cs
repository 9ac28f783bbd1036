namespace Game;

/// <summary>One player in one occurrence of an event. What is known of his progress holds for nobody else, and for no later time.</summary>
public readonly record struct Participation(string? UserId, string? EventGuid);
