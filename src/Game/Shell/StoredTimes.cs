using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// What the device has stored while its clock was far ahead would keep questions, adverts and offers away until that time comes. No time is
/// ever stored for longer than two months, so one that lies further ahead is taken for the present.
/// </summary>
public static partial class StoredTimes
{
    private static readonly TimeSpan Furthest = TimeSpan.FromDays(60);

    public static void SetRight()
    {
        long now = TimeGetter.UtcNow.Ticks;
        PreferenceStore.Own.ChangeTexts(text => Ticks().Replace(text, found =>
            long.Parse(found.Value, CultureInfo.InvariantCulture) > now + Furthest.Ticks ? now.ToString(CultureInfo.InvariantCulture) : found.Value));
    }

    [GeneratedRegex(@"(?<![\d.])6[3-9][0-9]{16}(?![\d.])")]
    private static partial Regex Ticks();
}
