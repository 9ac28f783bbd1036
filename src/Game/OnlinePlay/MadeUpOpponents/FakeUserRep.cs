using DataMainServer;
using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Makes up players, for the computer to play as. It draws from a generator of its own, so that a seed never reaches the one that
/// rolls the dice.
/// </summary>
public sealed class FakeUserRep
{
    private const int NoSeed = -1, CoinStep = 60;
    private const double ShareOfUsualFrames = 0.3;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly AvatarData avatarData = null!;
    [Inject] private readonly AvatarDataParser avatarDataParser = null!;
    [Inject(CollectablesServiceConstants.AvatarFramesCollectablesId)] private readonly ICollectableList frames = null!;

    public enum Gender { Male, Female }

    /// <param name="seed">The same one gives the same player.</param>
    public UserRep CreateFakeRandomly(int seed = NoSeed)
    {
        var random = seed == NoSeed ? NewRandom() : new Random(seed);
        return CreateFake(random.Next(100) > 49 ? Gender.Female : Gender.Male, random);
    }

    public UserRep CreateFake(Gender gender) => CreateFake(gender, NewRandom());

    /// <summary>One name always has the same.</summary>
    public int GetAvatarFrame(string name)
    {
        var random = new Random(name.StableHash());
        bool isUsual = random.NextDouble() < ShareOfUsualFrames;
        var choice = frames.GetAllItems().Where(frame => isUsual ? frame.IsUnlockedByDefault : frame.CanDropFromGiftbox).ToList();
        return choice.Count > 0 && random.OneOf(choice) is SelectableAvatarFrame { Id: var id } ? id : 0;
    }

    private static Random NewRandom() => new(SharedRandom.Range(0, int.MaxValue));

    private static string? FigureOutCountryCode(string? ownCountryCode, Random random) =>
        random.Next(100) < 20 && !string.IsNullOrEmpty(ownCountryCode) ? ownCountryCode : random.OneOf(FakeUserName.CountriesWeHaveDataFor);

    private static (int Level, long Coins) LevelAndCoins(Random random)
    {
        int level = random.Next(2, 8);
        return (level, random.Next(level * 200, level * 800) / CoinStep * CoinStep);
    }

    private UserRep CreateFake(Gender gender, Random random)
    {
        bool isFemale = gender == Gender.Female;
        string? country = FigureOutCountryCode(userRepStorage.UserRepData?.CountryCode, random), pictureUrl = null;
        string name = $"Guest{random.Next(1000, 10_000)}";
        if (random.Next(100) <= 49)
        {
            var profile = random.OneOf(FakeProfileWithCdnPictureUrlList.CreateList(isFemale, country, random));
            (name, pictureUrl) = (profile.UserName, profile.PictureUrl);
        }
        else if (random.Next(100) <= 79)
        {
            name = isFemale ? FakeUserName.RandomFemale(country, random) : FakeUserName.RandomMale(country, random);
        }
        var (level, coins) = LevelAndCoins(random);
        return new UserRep
        {
            UserId = Guid.Empty.ToString(), Name = name, Level = level, Coins = coins, CountryCode = country, PictureURL = pictureUrl,
            AvatarData = pictureUrl is null ? DrawAvatar(isFemale, random) : null, AvatarFrameId = GetAvatarFrame(name),
        };
    }

    private string? DrawAvatar(bool isFemale, Random random)
    {
        var kind = random.OneOf(avatarData.GetAllFaces()).Ethinicity;
        return avatarDataParser.NewAvatarToString(
            avatarData.GetRandomAvatar($"{random.Next()}", isFemale ? AvatarGender.Female : AvatarGender.Male, kind));
    }
}

internal static class RandomChoice
{
    public static T OneOf<T>(this Random random, IReadOnlyList<T> choice) => choice[random.Next(choice.Count)];
}
