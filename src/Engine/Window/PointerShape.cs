namespace Engine;

/// <summary>What the mouse pointer looks like.</summary>
public enum PointerShape { Arrow, Hand, Text, Grab, Move, Wait, Forbidden }
