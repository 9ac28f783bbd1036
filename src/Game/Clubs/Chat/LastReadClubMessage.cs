using System.Globalization;
using Externals;

namespace Game;

/// <summary>Up to which moment the player has read his club's chat on this device.</summary>
public sealed class LastReadClubMessage(ClubInfoRepresentation model)
{
    public const string Key = "LastReadClubMessage_KEY";

    public event Action? OnChange;

    /// <summary>Who has written it himself, maybe on another device, has read it.</summary>
    public bool DidReadLast => model.SelfClubInfo?.LastChatMessage?.MessageData is not { } last
        || last.UserId == model.SelfMember?.UserId || !IsOlderThan(last.SendTimestamp);

    public static bool IsOlderThan(long timestamp) =>
        (long.TryParse(ZuvoPlayerPrefs.GetString(Key, "0"), CultureInfo.InvariantCulture, out long mark) ? mark : 0) < timestamp;

    /// <summary>The mark never goes back.</summary>
    public void Set(long timestamp)
    {
        if (!IsOlderThan(timestamp)) return;
        ZuvoPlayerPrefs.SetString(Key, timestamp.ToString(CultureInfo.InvariantCulture));
        OnChange?.Invoke();
    }
}
