namespace Externals;

/// <summary>An automated player. While one is there, nothing may leave the program or wait for a person.</summary>
public sealed class MonkeyTester : ZuvoBehaviour
{
    public static bool MonkeyTesterActive { get; private set; }

    protected override void OnCreated() => MonkeyTesterActive = true;

    protected override void OnDestroyed() => MonkeyTesterActive = false;
}
