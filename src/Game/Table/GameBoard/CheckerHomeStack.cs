namespace Game;

/// <summary>The tray for checkers that were borne off.</summary>
public sealed class CheckerHomeStack : GameCheckerStack;
