/*
 * Checks that SeasonLogoChecker moves logo files between a recent and an archive folder by the
 * season number in their names.
 */
namespace Externals.Tests;

public sealed class SeasonLogoTests : LibraryTest
{
    [Fact]
    public void Only_the_logos_around_the_present_season_are_kept_at_hand()
    {
        // The clock stands in March 2026: season 47.
        string recent = Put("SeasonsLogoImages_MostRecent", 43, 44, 55, 56), archive = Put("SeasonsLogoImages", 45, 46, 51, 52);
        SeasonLogoChecker.CheckSeasonLogoConsistency(DataFolder.Path);
        // For season 47, recent logos leave only outside 44 to 55, while archived ones enter only
        // within 46 to 51. Between the two ranges, as with 45 and 52, a file stays where it is.
        Assert.Equal([44, 46, 51, 55], SeasonsIn(recent));
        Assert.Equal([43, 45, 52, 56], SeasonsIn(archive));
    }

    private static string Put(string name, params int[] seasons)
    {
        string folder = Directory.CreateDirectory(DataFolder.PathOf("Content/Images/SeasonPass/" + name)).FullName;
        foreach (int season in seasons) File.WriteAllText(Path.Combine(folder, $"Logo_{season}.png"), "");
        return folder;
    }

    private static IEnumerable<int> SeasonsIn(string folder) => Directory.GetFiles(folder).Select(SeasonLogoChecker.GetSeasonNumber).Order();
}
