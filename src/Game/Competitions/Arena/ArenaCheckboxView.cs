namespace Game;

/// <summary>How one game of a run went.</summary>
public sealed class ArenaCheckboxView : StageMark
{
    public void SetCheckmark() => (Checkmark.Alpha, XMark.Alpha) = (1, 0);

    public void SetXMark() => (Checkmark.Alpha, XMark.Alpha) = (0, 1);

    public void SetEmpty() => (Checkmark.Alpha, XMark.Alpha) = (0, 0);
}
