/*
 * Checks who counts as a developer: ZuvoDebugCheck judges by build flag and server kind, and
 * OfficeIPChecker by comparing a fetched address with the office's own. The address service is
 * played by a local file, reached through a file URI, so a test decides the reply by writing the
 * file or leaving it out. StartCheck sets the static settings and starts the check, and frames
 * must then run before an answer arrives. Those settings outlive a test, so Dispose empties them.
 */
namespace Externals.Tests;

public sealed class DeveloperGateTests : LibraryTest
{
    private readonly List<string> calls = [];
    /// <summary>
    /// The reply to the address request; a test that writes nothing here makes the request fail.
    /// </summary>
    private static string Echo => DataFolder.PathOf("address.txt");

    public override void Dispose()
    {
        OfficeIPChecker.IP_CHECK_URL = OfficeIPChecker.OFFICE_IP_ADDRESS = "";
        base.Dispose();
    }

    [Fact]
    public void Developer_features_depend_on_build_and_servers()
    {
        Assert.False(ZuvoDebugCheck.IsDebugWeakCheck());
        // Asked twice on purpose: Log.Single() then holds only if the reasoning is logged once and
        // not per question.
        Assert.False(ZuvoDebugCheck.IsDebugWeakCheck());
        Assert.EndsWith("targetServerKindValue: PRODUCTION, productionEnumValue: PRODUCTION", Log.Single());

        ZuvoDebugCheck.ForgetForTest();
        ZuvoDebugCheck.TargetServerKind = () => StoredServerKind.Value;
        PreferenceStore.Own.SetInt("SERVERKIND", 0);
        Assert.True(ZuvoDebugCheck.IsDebugWeakCheck());
        PreferenceStore.Own.DeleteKey("SERVERKIND");
        Assert.Equal(ServerKind.PRODUCTION, StoredServerKind.Value);
        // The stored kind is PRODUCTION again, yet the answer stays true: the first verdict is
        // kept until ForgetForTest drops it.
        Assert.True(ZuvoDebugCheck.IsDebugWeakCheck());

        ZuvoDebugCheck.ForgetForTest();
        ZuvoDebugCheck.TargetServerKind = null;
        Assert.False(ZuvoDebugCheck.IsDebugWeakCheck());
        Assert.Equal(ZuvoDebugCheck.ProdCheck.Checked_LocalProjectDoesntSupportServers, ZuvoDebugCheck.CheckIfProductionDeployment());

        ClearLog();
        // No ForgetForTest comes before this, so the debug build flag must outrank the remembered
        // false. It also turns the server kind used when none is stored from PRODUCTION into
        // STAGING.
        BuildFlags.IsDebugBuild = true;
        Assert.True(ZuvoDebugCheck.IsDebugWeakCheck());
        Assert.Equal(ServerKind.STAGING, StoredServerKind.Value);
        Assert.Empty(Log);
    }

    [Theory]
    [InlineData("10.1.2.3\n", true)]
    [InlineData("10.1.2.30", false)]
    public void The_office_is_known_by_its_address(string answer, bool isInside)
    {
        File.WriteAllText(Echo, answer);
        var office = StartCheck();
        // A callback that throws must not keep the next one in the queue from running.
        office.RunAfterChecked(_ => throw new InvalidOperationException("oh"));
        office.RunAfterChecked(inside => calls.Add($"queued {inside}"));
        // Until the reply is in, both are false, so "not inside" must not be read as "outside".
        Assert.Equal((false, false), (office.IsInsideOffice, office.IsOutsideOffice));
        FramesUntil(() => calls.Count > 0);
        // Once the result is known the callback runs within the call; no frame passes before the
        // assertion.
        office.RunAfterChecked(inside => calls.Add($"at once {inside}"));
        Assert.Equal([$"queued {isInside}", $"at once {isInside}"], calls);
        Assert.Equal((isInside, !isInside), (office.IsInsideOffice, office.IsOutsideOffice));

        var container = new Container();
        container.BindInstance(office);
        container.Bind<ZuvoDebugCheck>();
        Assert.Equal(isInside, container.Resolve<ZuvoDebugCheck>().IsDebug());
    }

    [Fact]
    public void Three_failures_end_the_check_and_missing_settings_mean_outside()
    {
        var office = StartCheck();
        office.RunAfterChecked(_ => calls.Add("never"));
        FramesUntil(() => Log.Any(line => line.EndsWith("after 3 attempts. Will not check anymore.")));
        Assert.Equal(3, Log.Count(line => line.Contains("The office check got no response")));
        Assert.Equal(OfficeIPChecker.CheckingState.NotChecked, office.State);

        // Without an office address the question is settled in Initialize: the callback gets False
        // at once, with no frames run. The "never" queued on the first checker must still be
        // absent.
        OfficeIPChecker.OFFICE_IP_ADDRESS = "";
        office = new OfficeIPChecker();
        office.Initialize();
        office.RunAfterChecked(inside => calls.Add($"{inside}"));
        Assert.Equal(["False"], calls);
    }

    private OfficeIPChecker StartCheck()
    {
        OfficeIPChecker.IP_CHECK_URL = new Uri(Echo).AbsoluteUri;
        OfficeIPChecker.OFFICE_IP_ADDRESS = "10.1.2.3";
        MainThreadDeferer.InitializeInstance();
        var office = new OfficeIPChecker();
        office.Initialize();
        return office;
    }
}
