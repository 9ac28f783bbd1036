/*
 * Checks how avatars are turned into short texts and back, how a player without a choice gets one,
 * and how the codes of older avatars are read. The parser is built on the same AvatarData that the
 * tests ask for indices, so a sprite and its number come from one table. Most tests compare these
 * indices, as they are what the stored text holds.
 */
namespace Game.Tests;

public sealed class AvatarTests
{
    private readonly AvatarData avatars = new();
    private readonly AvatarDataParser parser;

    public AvatarTests() => parser = new AvatarDataParser(avatars);

    [Theory]
    [InlineData(null, null, 0)]
    [InlineData("", null, 0)]
    [InlineData("MAAAAA????", null, 0)]
    [InlineData("2", 0, 0)]
    [InlineData("2\u0006", 5, 0)]
    [InlineData("MAAAAA????|2\u0004\u00030", 3, 2)]
    [InlineData("2\u0004|\u0003", 3, 0)]
    [InlineData("2zz0", 0, 0)]
    public void Stored_texts_name_a_face_and_glasses(string? text, int? face, int glasses)
    {
        var avatar = parser.ParseAvatar(text);
        Assert.Equal(face, avatar is null ? null : avatars.GetFaceIndex(avatar.FaceSprite));
        Assert.Equal(glasses, avatars.GetGlassesIndex(avatar?.GlassesSprite));
    }

    [Fact]
    public void Every_avatar_reads_back_as_it_was_written()
    {
        Assert.Equal("2\u0001\u00010", parser.NewAvatarToString(avatars.GetDefaultAvatar()));
        foreach (var face in avatars.GetAllFaces())
        {
            // Index 0 means no glasses, so the numbers run up to and including the count.
            for (int glasses = 0; glasses <= avatars.GetAllGlasses().Count; glasses++)
            {
                var avatar = new Avatar(face.FaceSprite, avatars.GetGlassesSprite(glasses));
                Assert.Equal(avatar, parser.ParseAvatar(parser.NewAvatarToString(avatar)));
            }
        }
        // Index 122 becomes character 123, but 123 becomes 125. The character between them is the
        // bar that separates the old code from the new one, so it is left out, and the offset is
        // two from there on.
        Assert.Equal(("\u007B", "\u007D"), ($"{parser.IndexToChar(122)}", $"{parser.IndexToChar(123)}"));
        Assert.All(Enumerable.Range(0, 177), index => Assert.Equal(index, parser.CharToIndex(parser.IndexToChar(index))));
    }

    /// <summary>Other devices come to the same faces. The expected ones were worked out without this program.</summary>
    [Theory]
    [InlineData("A", 19, 22, 2)]
    [InlineData("4711", 31, 34, 1)]
    [InlineData("f3b1c2d4-0000-4a5b-9c8d-1234567890ab", 19, 22, 1)]
    [InlineData("ΣΩ", 19, 22, 1)]
    public void Who_never_chose_looks_the_same_everywhere(string userId, int whiteMan, int asianWoman, int glasses)
    {
        var man = avatars.GetRandomAvatar(userId, AvatarGender.Male, AvatarEthnicity.White);
        var woman = avatars.GetRandomAvatar(userId, AvatarGender.Female, AvatarEthnicity.Asian);
        Assert.Equal((whiteMan, asianWoman), (avatars.GetFaceIndex(man.FaceSprite), avatars.GetFaceIndex(woman.FaceSprite)));
        // The glasses follow from the user id alone, while gender and ethnicity only decide the
        // face: "4711" gives faces 31 and 34 but glasses 1 for both.
        Assert.Equal((glasses, glasses), (avatars.GetGlassesIndex(man.GlassesSprite), avatars.GetGlassesIndex(woman.GlassesSprite)));
    }

    [Fact]
    public void There_are_faces_for_everybody_and_no_more_than_can_be_stored()
    {
        var faces = avatars.GetAllFaces();
        Assert.Equal(6, faces.Select(face => (face.Gender, face.Ethinicity)).Distinct().Count());
        // Two faces with one sprite could not be told apart when a sprite is turned back into its
        // index.
        Assert.Equal(faces.Count, faces.Select(face => face.FaceSprite).Distinct().Count());
        Assert.InRange(faces.Count, 6, 179);
    }

    [Theory, InlineData(3, 3), InlineData(0, 0), InlineData(999, 2), InlineData(-1, 2)]
    public void A_frame_of_a_newer_game_leaves_the_one_that_is_there(int worn, int shown)
    {
        // Starts from frame 2, so a refused number such as 999 or -1 shows as 2, while 0 is
        // accepted like any known frame.
        var frame = new AvatarFrameGraphic { FrameId = 2 };
        frame.FrameId = worn;
        Assert.Equal(shown, frame.FrameId);
    }

    /// <summary>
    /// A code has ten characters: shorter text is filled up with question marks and anything after
    /// the tenth is dropped. Reading never fails, so only VerifyValidness tells whether the code
    /// can be used.
    /// </summary>
    [Theory]
    [InlineData("MA", "MA????????", false)]
    [InlineData("MAAAAA????|2\u0001\u00010", "MAAAAA????", true)]
    [InlineData("2\u0001\u00010", "2\u0001\u00010??????", false)]
    [InlineData("XAAAAA????", "XAAAAA????", false)]
    [InlineData("FAAEAA????", "FAAEAA????", false)]
    public void Codes_of_the_older_avatars_are_read_from_any_text(string text, string code, bool isValid)
    {
        var legacy = LegacyAvatarDataParser.ParseAvatarData(text);
        Assert.Equal(code, LegacyAvatarDataParser.AvatarToString(legacy));
        Assert.Equal(isValid, LegacyAvatarDataParser.VerifyValidness(legacy));
    }

    [Fact]
    public void Made_up_codes_are_valid_and_fit_their_gender()
    {
        // The codes are random, so many are drawn. Men alternate between both settings of the
        // flag, women always have it set, and that is the case in which their head must be D.
        for (int i = 0; i < 500; i++)
        {
            var man = LegacyAvatarDataParser.GetRandomAvatar('M', generateBeautifulOnly: i % 2 == 0);
            var woman = LegacyAvatarDataParser.GetRandomAvatar('F', generateBeautifulOnly: true);
            Assert.True(LegacyAvatarDataParser.VerifyValidness(man) && LegacyAvatarDataParser.VerifyValidness(woman));
            // A part that belongs to the other gender stays a question mark.
            Assert.Equal(('?', '?'), (man.FemaleAccessory, woman.FacialHair));
            Assert.Equal('D', woman.Head);
        }
    }
}
