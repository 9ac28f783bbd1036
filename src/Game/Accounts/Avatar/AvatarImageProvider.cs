using Engine;

namespace Game;

/// <summary>Gives looks to players who have no account: the computer, and guests at a table on the device.</summary>
public sealed class AvatarImageProvider(AvatarDataParser avatarDataParser, AvatarData avatarData)
{
    private const string IdLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    private const int IdLength = 10;

    /// <param name="userId">Chooses the face; made up when there is none.</param>
    public string? GetRandom(string? userId = null) => avatarDataParser.NewAvatarToString(GenerateAndGetRandom(userId));

    public string? GetRandomMale(string? userId = null) => avatarDataParser.NewAvatarToString(Generate(userId, AvatarGender.Male));

    public string? GetRandomFemale(string? userId = null) => avatarDataParser.NewAvatarToString(Generate(userId, AvatarGender.Female));

    public Avatar GenerateAndGetRandom(string? userId = null) =>
        Generate(userId, SharedRandom.Range(0, 100) > 50 ? AvatarGender.Female : AvatarGender.Male);

    public AvatarEthnicity GetRandomEthnicity() => LegacyAvatarDataParser.GetRandomAvatar('F', generateBeautifulOnly: true).Ethnicity;

    private Avatar Generate(string? userId, AvatarGender gender) => avatarData.GetRandomAvatar(userId ?? MakeUpId(), gender, GetRandomEthnicity());

    private static string MakeUpId() =>
        string.Create(IdLength, 0, static (id, _) =>
        {
            foreach (ref char letter in id) letter = IdLetters[SharedRandom.Range(0, IdLetters.Length)];
        });
}
