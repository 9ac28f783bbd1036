namespace Board;

/// <summary>
/// The way a side's checkers go over the points 0 to 23. FORWARD climbs to its home board at 18 to 23; REVERSED descends to
/// its own at 0 to 5. Each enters from the bar into the other's home board.
/// </summary>
public enum ControllerDirection
{
    FORWARD,
    REVERSED,
}

public static class ControllerDirectionExtensions
{
    public static ControllerDirection Opposite(this ControllerDirection direction) =>
        direction == ControllerDirection.FORWARD ? ControllerDirection.REVERSED : ControllerDirection.FORWARD;
}
