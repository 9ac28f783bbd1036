namespace Externals;

/// <summary>
/// The guard against systems that end a program which doesn't answer for some seconds. A desktop asks the player first, so
/// there is nothing to guard against, and the log tells what was wanted.
/// </summary>
public static class ZuvoAnrShieldAndroid
{
    public static void EnableANRShield() => LogUtil.Log_OnlyDebugBuilds("The hang shield would be on.");

    public static void DisableANRShield() => LogUtil.Log_OnlyDebugBuilds("The hang shield would be off.");

    public static void DisableANRShieldAfterTime(TimeSpan delay) =>
        LogUtil.Log_OnlyDebugBuilds("The hang shield would be off in {0} ms.", args: [(long)delay.TotalMilliseconds]);

    /// <param name="shieldReactivenessChances">How often it steps in, from 0 to 1.</param>
    public static void SetANRShieldChances(float shieldReactivenessChances) =>
        LogUtil.Log_OnlyDebugBuilds("The hang shield would step in with a chance of {0}.", args: [shieldReactivenessChances]);

    public static void TEST_TriggerANROnPurpose() => LogUtil.Log_OnlyDebugBuilds("The program would hang now.");
}
