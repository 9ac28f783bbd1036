namespace Externals;

/// <summary>What only phones have is played by small layers of our own, and only when this remote value asks for it.</summary>
public static class PhoneServices
{
    public static bool AreOn => FirebaseRemote.Bool(nameof(PhoneServices), false);
}
