/*
 * Turns the program's words into one immutable record, or into a complaint. The public Read
 * decides by the first word whether the server runs alone; the private one then takes off an
 * option at a time and hands a changed copy to itself. The first complaint ends this, and the
 * words behind it stay unread. Nothing is started here: Program looks at Complaint before it uses
 * the other values.
 */
using Engine;
using LocalServer;

namespace Desktop;

/// <summary>What the program was asked for.</summary>
/// <param name="IsServerAlone">No window.</param>
/// <param name="Server">Somebody else's, in place of the game's own.</param>
/// <param name="Data">The game's folder; the server's, when that runs alone.</param>
/// <param name="IsOpen">Other computers can reach the server.</param>
/// <param name="Public">Where players find a server behind a reverse proxy.</param>
/// <param name="Complaint">What is wrong with the first word that makes no sense.</param>
internal sealed record CommandLine(
    bool IsServerAlone = false,
    bool IsStaging = false,
    bool IsOpen = false,
    Uri? Server = null,
    Uri? Listen = null,
    Uri? Public = null,
    string? Data = null,
    string? Certificate = null,
    string? Link = null,
    string? Cloud = null,
    string? Complaint = null)
{
    /// <summary>
    /// Program prints this after a complaint, and Help begins with it. An arm that is added to Read
    /// or taken out has to be followed up in both texts.
    /// </summary>
    public static string Usage => $"""
        {Commands.Play} [--data DIR] [--cloud DIR] [--staging] [--server URL] [LINK]
        {Commands.Serve} [--open] [--data DIR] [--staging] [--listen URL] [--certificate FILE.pem] [--public URL]
        """;

    /// <summary>
    /// Read has no arm for --debug: if the word got that far, it would end as a complaint.
    /// </summary>
    public static string Help => $"""
        {Usage}

        Playing:{(Commands.AreScripts ? "\n  --debug           runs a debug build; it must come first" : "")}
          --data DIR        takes another data folder: a second player
          --cloud DIR       keeps a copy of the account tokens in a folder that you synchronise
          --staging         opens the world in which developers' calls are obeyed, with their console
          --server URL      signs in to a server that runs alone, such as ws://127.0.0.1:5002
          LINK              opens an invitation or a gift code, also in a game that runs already

        The server alone:
          --open            lets other computers in, and prints what is to be typed there
          --data DIR        takes another folder for all that the server knows
          --staging         obeys developers' calls
          --listen URL      listens there: at ws://127.0.0.1:PORT for this computer alone, at wss://ADDRESS:PORT for others
          --certificate FILE.pem    certificate and key for a name of its own; without, it makes its own
          --public URL      where players find it behind a reverse proxy on this computer, such as wss://games.example
        """;

    /// <summary>
    /// The mode is settled by the first word alone. With "--staging --serve", --staging is taken as
    /// a game's option and --serve then ends as a complaint.
    /// </summary>
    public static CommandLine Read(ReadOnlySpan<string> words) => words is ["--serve", .. var rest]
        ? Read(rest, new CommandLine(IsServerAlone: true))
        : Read(words, new CommandLine());

    /// <summary>
    /// An option of the other mode fails its guard and falls to the last arm, as does one whose
    /// value is missing. When an option is repeated the later value wins, but a second link is a
    /// complaint. A link needs at least one character and no leading dash. An address for --server
    /// may come without a fragment; if it has one, what follows the # must be a fingerprint.
    /// </summary>
    private static CommandLine Read(ReadOnlySpan<string> words, CommandLine line) => words switch
    {
        [] => line,
        ["--staging", .. var rest] => Read(rest, line with { IsStaging = true }),
        ["--open", .. var rest] when line.IsServerAlone => Read(rest, line with { IsOpen = true }),
        ["--data", not "" and var folder, .. var rest] => Read(rest, line with { Data = FullPath(folder) }),
        ["--cloud", not "" and var folder, .. var rest] when !line.IsServerAlone => Read(rest, line with { Cloud = FullPath(folder) }),
        ["--server", var text, .. var rest] when !line.IsServerAlone => AddressOf(text) is not { } url
            ? line with { Complaint = $"{text}: the address of a server begins with wss://, or with ws:// if it runs on this computer." }
            : url.Fragment != "" && !ServerKeys.IsFingerprint(url.Fragment[1..])
                ? line with { Complaint = $"{text}: the end is missing, or there is too much. Copy the address as it was given to you, with all that follows the #." }
                : Read(rest, line with { Server = url }),
        ["--listen", var text, .. var rest] when line.IsServerAlone => AddressOf(text) is { } url
            ? Read(rest, line with { Listen = url })
            : line with { Complaint = $"{text}: the server listens at an address such as ws://127.0.0.1:5002, or wss://192.168.1.20:5002 for other computers." },
        ["--public", var text, .. var rest] when line.IsServerAlone => AddressOf(text) is { } url
            ? Read(rest, line with { Public = url })
            : line with { Complaint = $"{text}: the address at which players find the server begins with wss://." },
        ["--certificate", not "" and var file, .. var rest] when line.IsServerAlone =>
            Read(rest, line with { Certificate = FullPath(file) }),
        [[not '-', ..] link, .. var rest] when line is { IsServerAlone: false, Link: null } => Read(rest, line with { Link = link }),
        _ => line with { Complaint = $"{words[0]}: this is no option, or something else has to follow it." },
    };

    /// <summary>
    /// Relative paths count from the current directory. The separator at the end has to go because
    /// UsualFolder appends to the game's folder: "/tmp/two/" would give "/tmp/two/-server", inside
    /// it, where "/tmp/two" gives "/tmp/two-server", beside it.
    /// </summary>
    private static string FullPath(string path) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));

    /// <summary>
    /// The scheme has to be compared, because "localhost:5002" also parses as an absolute address,
    /// with "localhost" as its scheme. All four words belong to the one pattern, so none is looked
    /// at unless parsing succeeded. Whether a server may be reached without encryption is not
    /// decided here; Program asks that afterwards.
    /// </summary>
    private static Uri? AddressOf(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "ws" or "wss" or "http" or "https" ? address : null;
}
