using Externals;

namespace Game;

/// <summary>
/// The catalogue of faces and glasses. It also chooses for those who never chose: the same face for the same player on
/// every device.
/// </summary>
public sealed class AvatarData
{
    private const double ShareWithoutGlasses = 0.4;

    /// <summary>Only the first glasses are handed out unasked, so that new ones change nobody's face.</summary>
    private const int PlainGlasses = 2;

    /// <summary>Stored avatars name them by their place: new ones go to the end.</summary>
    private static readonly PortraitExtras[] Glasses =
    [
        PortraitExtras.Glasses, PortraitExtras.Shades, PortraitExtras.HornRims, PortraitExtras.CatEyes, PortraitExtras.Pilots,
        PortraitExtras.HalfMoons, PortraitExtras.SeaRounds, PortraitExtras.Hexagons, PortraitExtras.Hearts, PortraitExtras.Goggles,
    ];

    public sealed record AvatarFace(Portrait FaceSprite, AvatarGender Gender, AvatarEthnicity Ethinicity);

    public IReadOnlyList<AvatarFace> GetAllFaces() => AvatarFaces.All;

    public IReadOnlyList<PortraitExtras> GetAllGlasses() => Glasses;

    /// <summary>The first face for an index that no face has.</summary>
    public AvatarFace GetFace(int index) => AvatarFaces.All[index >= 0 && index < AvatarFaces.All.Count ? index : 0];

    /// <param name="index">Counted from 1; 0 is none.</param>
    public PortraitExtras? GetGlassesSprite(int index) => index >= 1 && index <= Glasses.Length ? Glasses[index - 1] : null;

    /// <summary>-1 for a face that isn't in the catalogue.</summary>
    public int GetFaceIndex(Portrait face)
    {
        for (int i = 0; i < AvatarFaces.All.Count; i++)
        {
            if (AvatarFaces.All[i].FaceSprite == face) return i;
        }
        return -1;
    }

    /// <summary>Counted from 1; 0 when they aren't in the catalogue.</summary>
    public int GetGlassesIndex(PortraitExtras? glasses) => glasses is { } some ? Array.IndexOf(Glasses, some) + 1 : 0;

    public Avatar GetDefaultAvatar() => new(GetFace(0).FaceSprite);

    public Avatar GetRandomAvatar(string userID, AvatarGender gender, AvatarEthnicity ethnicity)
    {
        int seed = userID.StableHash();
        var faces = AvatarFaces.All.Where(face => face.Gender == gender && face.Ethinicity == ethnicity).ToArray();
        var face = faces[new Random(seed).Next(0, faces.Length)];
        var random = new Random(seed);
        return new Avatar(face.FaceSprite, random.NextDouble() < ShareWithoutGlasses ? null : Glasses[random.Next(0, PlainGlasses)]);
    }
}
