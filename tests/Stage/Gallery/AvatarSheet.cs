/*
 * Lays out the bare faces and then the same faces with glasses as one grid, filled row by row.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>All faces among which players choose, with and without glasses.</summary>
public static class AvatarSheet
{
    /// <summary>
    /// Steps are 104 across and 112 down, so picture 13 stands in column 1 of row 1, at (128, 136).
    /// </summary>
    private const int Columns = 12;

    private const float Size = 96;

    public static SceneObject Build()
    {
        var avatars = new AvatarData();
        var faces = avatars.GetAllFaces().Select(static face => new Avatar(face.FaceSprite));
        // The remainder alternates between glasses 1 and 2 from face to face.
        var dressed = avatars.GetAllFaces().Select((face, i) => new Avatar(face.FaceSprite, avatars.GetGlassesSprite(1 + (i % 2))));
        return new ScreenObject("Avatars")
        {
            Fill = new(0),
            Components = [new PlasterWall()],
            Children = [.. faces.Concat(dressed).Select(static (avatar, i) => new ScreenObject($"Avatar {i}")
            {
                Box = (24 + (i % Columns * (Size + 8)), 24 + (i / Columns * (Size + 16)), Size, Size),
                Components = [new PlayerPicture { Portrait = avatar.ToPortrait() }],
            })],
        };
    }
}
