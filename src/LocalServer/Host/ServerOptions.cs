using System.Globalization;
using System.Reflection;

namespace LocalServer;

/// <summary>What a server is handed at its start.</summary>
public sealed record ServerOptions
{
    /// <summary>Only then are developers' calls and the debug flags of requests obeyed.</summary>
    public bool IsStaging { get; init; }

    /// <summary>Mails are files in it. Without it, none can be sent.</summary>
    public string? MailFolder { get; init; }

    /// <summary>The folder with the server's data, if its players sit at the same machine and may read where it is.</summary>
    public string? KnownFolder { get; init; }

    public UploadFiles Uploads { get; init; } = new();

    /// <summary>The server's own data lies in its folder "server".</summary>
    public string Assets { get; init; } = Path.Combine(AppContext.BaseDirectory, "assets");

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The day of this build. No right clock shows an earlier one.</summary>
    public DateTime BuiltOn { get; init; } = DateTime.Parse(
        typeof(ServerOptions).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(one => one.Key == nameof(BuiltOn)).Value!,
        CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);

    public Random Random { get; init; } = Luck.Unforeseeable;

    public ServerLog Log { get; init; } = new BoundedLog(TextWriter.Null, Console.Error).ToLog();

    /// <summary>Asked after the disk was full, before the server stores again.</summary>
    public Func<bool> HasRoom { get; init; } = static () => true;

    /// <summary>Asked before a picture or clip is taken, so that these don't fill the disk.</summary>
    public Func<bool> HasRoomForMedia { get; init; } = static () => true;

    /// <summary>Without this, only the events run that somebody holds by hand.</summary>
    public bool FollowsCalendar { get; init; } = true;

    /// <summary>Without this, residents answer but begin nothing by themselves.</summary>
    public bool ResidentsHaveHabits { get; init; } = true;

    /// <summary>False: no gift code greets a player on the second day, or after a week away.</summary>
    public bool SendsReturnGifts { get; init; } = true;

    /// <summary>Where players find it when it runs behind a reverse proxy, such as "wss://games.example".</summary>
    public Uri? PublicAddress { get; init; }

    /// <summary>The address, with the certificate's fingerprint, by which players at other computers join; null where none can.</summary>
    public Uri? Invitation { get; init; }

    /// <summary>Features that stand outside this assembly.</summary>
    public IReadOnlyList<Type> MoreFeatures { get; init; } = [];
}

/// <summary>No token, code or private message belongs in here.</summary>
/// <param name="Note">What a client did wrong, and what else is worth knowing.</param>
/// <param name="Fault">What went wrong in the server.</param>
public sealed record ServerLog(Action<string> Note, Action<string> Fault);
