/*
 * Sets the shield from two remote values at the start, after the remote config is fetched and
 * whenever focus returns. Losing focus lets it run for three more minutes, and the component's end
 * switches it off.
 */
using Engine;

namespace Externals;

/// <summary>Switches the hang shield as the remote values want it, while the player is there.</summary>
public sealed class ZuvoAnrShieldInitializer : Component
{
    private static readonly TimeSpan GuardedAbsence = TimeSpan.FromMinutes(3);

    [Inject] private FirebaseInitializer firebaseInitializer = null!;

    public static void ConfigureANRShield()
    {
        float chances = FirebaseRemote.Float(FirebaseRemoteKeys.AnrShieldReactionChances, 0);
        bool isActive = FirebaseRemote.Bool(FirebaseRemoteKeys.AnrShieldActive, false);
        // Both values must agree: a chance of 0.2 with the switch off still disables the shield.
        if (chances > 0 && isActive)
        {
            ZuvoAnrShieldAndroid.SetANRShieldChances(chances);
            ZuvoAnrShieldAndroid.EnableANRShield();
        }
        else
        {
            ZuvoAnrShieldAndroid.DisableANRShield();
        }
    }

    protected override void OnStarted()
    {
        ConfigureANRShield();
        // The call above works with the values at hand; this one repeats the choice with the
        // fetched ones.
        firebaseInitializer.RunAfterRemoteConfigFetched(ConfigureANRShield);
    }

    protected override void OnFocused(bool focused)
    {
        if (focused) ConfigureANRShield();
        else ZuvoAnrShieldAndroid.DisableANRShieldAfterTime(GuardedAbsence);
    }

    protected override void OnDestroyed() => ZuvoAnrShieldAndroid.DisableANRShield();
}
