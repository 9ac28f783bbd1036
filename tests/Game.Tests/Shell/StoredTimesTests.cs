/*
 * Checks that stored times too far ahead of the clock are set to now, both in a plain value and
 * inside JSON: 365 days ahead is replaced, while an end 27 days ahead stays.
 */
namespace Game.Tests;

public sealed class StoredTimesTests : LibraryTest
{
    [Fact]
    public void What_was_stored_while_the_clock_was_a_year_ahead_is_taken_for_the_present()
    {
        long now = Clock.Now.Ticks, soon = Clock.Now.AddDays(27).Ticks, wrong = Clock.Now.AddDays(365).Ticks;
        PreferenceStore.Own.SetString("asked", $"{wrong}");
        PreferenceStore.Own.SetString("offers", $"{{\"End\":{soon},\"CreateTimeTicks\":{wrong},\"Id\":\"{wrong}x\"}}");
        StoredTimes.SetRight();
        Assert.Equal($"{now}", PreferenceStore.Own.GetString("asked"));
        Assert.StartsWith($"{{\"End\":{soon},\"CreateTimeTicks\":{now},", PreferenceStore.Own.GetString("offers"));
    }
}
