using DataMainServer;
using DataMainServer.User;

namespace Game;

/// <summary>What the made-up players of the menu show in their profiles: the same each time that one is opened.</summary>
public sealed class MainMenuFakeProfile
{
    private readonly Dictionary<int, GetProfileInfoRes> profiles = [];

    public GetProfileInfoRes GetProfileData(UserRep userRep)
    {
        int seed = unchecked((userRep.Name ?? "").GetHashCode() + userRep.Coins.GetHashCode() + userRep.Level);
        if (!profiles.TryGetValue(seed, out var profile))
            profiles.Add(seed, profile = GameFakeProfileDataStorage.MakeUp(userRep, new Random(seed)));
        return profile;
    }
}
