/*
 * Checks small device services: screen measures, memory sizes as text, mail links and the switch
 * for the hang shield. Most are static functions called with plain values. ZuvoUrlOpener.Opener is
 * replaced so that addresses land in a list instead of being opened, and Dispose restores it.
 */
using System.Numerics;

namespace Externals.Tests;

public sealed class DeviceTests : LibraryTest
{
    private readonly List<Uri> opened = [];
    private readonly Action<Uri> formerOpener = ZuvoUrlOpener.Opener;

    public DeviceTests() => ZuvoUrlOpener.Opener = opened.Add;

    public override void Dispose()
    {
        ZuvoUrlOpener.Opener = formerOpener;
        base.Dispose();
    }

    /// <summary>
    /// Pixels per inch are density times 96, so 1.5 gives 144. Densities of 0.1 and 20 would give
    /// 9.6 and 1920, which are rejected in favour of 150.
    /// </summary>
    [Theory]
    [InlineData(1, 96)]
    [InlineData(1.5f, 144)]
    [InlineData(0.1f, 150)]
    [InlineData(20, 150)]
    public void An_inch_is_an_inch_on_every_display(float density, float pixels)
    {
        World.Display.Resize(960, 480, density);
        Assert.Equal(pixels, ScreenUtils.GetDPI());
        Assert.Equal(pixels * 0.15f, ScreenUtils.InchesToPixels(0.15f));
        Assert.Equal(new Vector2(960, 480) / pixels, ScreenUtils.ScreenSizeInInches);
        // 2.54 centimetres are one inch, so these are 1 and -2 inches; the sign survives. Rounding
        // below absorbs float error.
        var centimeters = ScreenUtils.CentimetersToPixels(new Vector2(2.54f, -5.08f));
        Assert.Equal((pixels, -2 * pixels), (MathF.Round(centimeters.X), MathF.Round(centimeters.Y)));
    }

    /// <summary>
    /// A unit is left only above 1024, so 1024 stays in Bytes and 1 &lt;&lt; 30 reads 1024 MB. One
    /// decimal is kept at most: (15 &lt;&lt; 20) + (1 &lt;&lt; 18) is 15.25 MB and shows as 15.3.
    /// </summary>
    [Theory]
    [InlineData(-5, "0 Bytes")]
    [InlineData(1, "0 Bytes")]
    [InlineData(1024, "1024 Bytes")]
    [InlineData(1025, "1 KB")]
    [InlineData(1536, "1.5 KB")]
    [InlineData((15 << 20) + (1 << 18), "15.3 MB")]
    [InlineData(150 << 20, "150 MB")]
    [InlineData(1L << 30, "1024 MB")]
    public void Sizes_in_memory_are_short(long bytes, string text) => Assert.Equal(text, MemoryUsageTracker.FormatBytes(bytes));

    [Fact]
    public void Mail_opens_as_a_link()
    {
        var mail = new EmailAppOpener();
        Assert.False(mail.CanOpenGmail_CanFalsePositive_CantFalseNegative());
        mail.OpenGmail();
        // Gmail is reported as unavailable, and asking for it anyway opens nothing.
        Assert.Empty(opened);
        mail.OpenDefault();
        Assert.Equal(["mailto:"], opened.Select(address => address.AbsoluteUri));
    }

    [Theory]
    [InlineData("0.5", "0", false)]
    [InlineData("0", "1", false)]
    [InlineData("0.5", "1", true)]
    public void The_hang_shield_wants_a_chance_and_a_yes(string chance, string active, bool isOn)
    {
        FirebaseRemote.ForgetForTest();
        BuildFlags.IsDebugBuild = true;
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsInMemory());
        // Both settings are planted as last known remote values, which FirebaseRemote falls back
        // on after ForgetForTest. The shield is on only if the chance is above 0 and the active
        // flag is "1".
        ZuvoPlayerPrefs.SetString("fbRemote_AnrShieldReactionChances", chance);
        ZuvoPlayerPrefs.SetString("fbRemote_AnrShieldActive", active);
        ZuvoAnrShieldInitializer.ConfigureANRShield();
        // The decision is read from the last log line.
        Assert.Equal(isOn, Log.Last().EndsWith("would be on."));
    }
}
