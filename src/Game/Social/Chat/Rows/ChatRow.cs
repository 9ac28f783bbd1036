using Engine;
using Externals;

namespace Game;

/// <summary>One message in the <see cref="MessageList"/> of any chat.</summary>
public abstract class ChatRow : ZuvoBehaviour
{
    public Label TimeHeader { get; } = ChatRowLook.DateLabel();

    /// <summary>UTC ticks.</summary>
    public abstract long Timestamp { get; }

    public DateTime MessageLocalTime => new DateTime(Math.Clamp(Timestamp, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc).ToLocalTime();

    public void ShowDate() => (TimeHeader.Text, TimeHeader.SceneObject.Active) = (MessageLocalTime.ToShortDateString(), true);

    public void HideDate() => TimeHeader.SceneObject.Active = false;

    /// <summary>Shows that it has just come.</summary>
    public abstract void Highlight(float delay, float fadeSeconds);

    /// <summary>Learns which row stands above it, whenever that may have changed.</summary>
    public virtual void Follow(ChatRow? older)
    {
        if (older?.MessageLocalTime.Date == MessageLocalTime.Date) HideDate();
        else ShowDate();
    }
}
