/*
 * Compares the season number in each logo's file name with the season expected for the current
 * month, and moves files between the shipped folder and the archive accordingly. Both folders are
 * listed before anything moves, so a file is handled at most once in a run. A picture travels with
 * its ".meta" file, and I/O failures are logged without ending the run.
 */
using Engine;

namespace Externals;

/// <summary>Keeps only the logos of the seasons around the present one among the files that are shipped; the others in an archive.</summary>
public static class SeasonLogoChecker
{
    private const string Folder = "Content/Images/SeasonPass", Recent = "SeasonsLogoImages_MostRecent", Archive = "SeasonsLogoImages";
    /// <summary>
    /// MostRecent equals the width of the window kept below: three seasons back, the present one
    /// and eight ahead.
    /// </summary>
    private const int KnownSeason = 23, MostRecent = 12;

    private static readonly DateTime KnownSeasonsMonth = new(2024, 3, 1);

    /// <param name="content">The program's own files.</param>
    public static void CheckSeasonLogoConsistency(string content)
    {
        string recent = Path.Combine(content, Folder, Recent), archive = Path.Combine(content, Folder, Archive);
        if (!Directory.Exists(recent))
        {
            EngineLog.Warning("Directory does not exist: " + recent);
            return;
        }
        int expected = CalculateCurrentExpectedSeason(KnownSeason, KnownSeasonsMonth);
        // CreateDirectory makes the archive if needed and otherwise just opens it, so the listing
        // works on a first run too.
        string[] inUse = Directory.GetFiles(recent, "*.png"), archived = Directory.CreateDirectory(archive).GetFiles("*.png").Select(file => file.FullName).ToArray();
        if (inUse.Length > MostRecent) EngineLog.Error($"There are more than {MostRecent} files in {Recent}.");
        foreach (string file in inUse)
        {
            int ahead = GetSeasonNumber(file) - expected;
            // With season 30 expected, 27 to 38 stay. A name without a number counts as season 0
            // and is archived as too old.
            if (ahead is >= -3 and <= 8) continue;
            string why = ahead < 0 ? "is too old" : "is going to be used too far into the future";
            Move(file, archive, $"File {Path.GetFileName(file)} in {Recent} {why}, moving to {Archive}");
        }
        // Narrower than the window for staying: with 30 expected, 29 to 34 come back. A file just
        // archived is therefore not fetched again next time.
        foreach (string file in archived.Where(file => GetSeasonNumber(file) - expected is >= -1 and <= 4))
            Move(file, recent, $"Moving file {Path.GetFileName(file)} from {Archive} to {Recent}");

        void Move(string file, string folder, string news)
        {
            EngineLog.Error($"{news} (current expected season is {expected}).");
            MoveFileWithMeta(file, Path.Combine(folder, Path.GetFileName(file)));
        }
    }

    /// <summary>A season a month.</summary>
    public static int CalculateCurrentExpectedSeason(int initialSeason, DateTime initialDate)
    {
        var now = TimeGetter.UtcNow;
        // Counts calendar months and ignores the day: from November to the next February is 12 + 2
        // - 11 = 3. A clock set before the initial date gives the initial season.
        return initialSeason + Math.Max(0, ((now.Year - initialDate.Year) * 12) + now.Month - initialDate.Month);
    }

    /// <summary>Of a file such as "Logo_47.png"; 0 for any other.</summary>
    public static int GetSeasonNumber(string fileName) =>
        Path.GetFileNameWithoutExtension(fileName).Split('_') is [_, var number, ..] && int.TryParse(number, out int season) ? season : 0;

    private static void MoveFileWithMeta(string source, string destination)
    {
        MoveFile(source, destination);
        MoveFile(source + ".meta", destination + ".meta");
    }

    private static void MoveFile(string source, string destination)
    {
        if (!File.Exists(source))
        {
            EngineLog.Error("Source file does not exist: " + source);
            return;
        }
        try
        {
            // A file of the same name at the destination is replaced.
            File.Move(source, destination, overwrite: true);
            EngineLog.Info($"Moved file from {source} to {destination}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Failed to move file from {source} to {destination}: {failure.Message}");
        }
    }
}
