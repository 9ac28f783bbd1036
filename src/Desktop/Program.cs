using Desktop;
using Engine;
using Externals;
using Game;
using LocalServer;

ParentConsole.Attach();
if (args is ["--help" or "-h"] or ["--serve", "--help" or "-h"])
{
    Console.WriteLine(CommandLine.Help);
    return 0;
}
var asked = CommandLine.Read(args);
if (asked.Complaint is { } complaint)
{
    Console.Error.WriteLine($"{complaint}\n\n{CommandLine.Usage}");
    return 2;
}
if (asked.IsServerAlone) return ServerAlone.Run(asked);
if (asked.Server is { } other && !ServerAddress.IsSafe(other))
{
    Console.Error.WriteLine($"A server on another computer is reached with encryption only: {Commands.Serve} --open prints its address there.");
    return 2;
}
if (asked.Data is { } folder) DataFolder.Path = folder;
UserDataSyncICloud.Folder = asked.Cloud;
if (asked.IsStaging) StoredServerKind.ForThisRun = ServerKind.STAGING;
if (asked.Link is { } link && LinkDoor.TryHandOver(DataFolder.Path, link)) return 0;
// Who clicks on the game again wants the window that is open, or about to be. One that is closing soon lets go of its server's folder.
for (int looks = 0; asked.Server is null && looks < 10 && ServerFolder.IsInUse(OwnServer.UsualFolder(OwnServer.IsStaging)); looks++)
{
    if (LinkDoor.TryHandOver(DataFolder.Path, asked.Link ?? "")) return 0;
}

// Developers want every line, also the same one again, whole and in its colours: the traffic's are long.
if (!BuildFlags.IsDebugBuild && !asked.IsStaging)
{
    var log = new BoundedLog(Console.Out, Console.Error, mostLinesInMinute: 300).ToLog();
    EngineLog.Output = line => (line.Level == LogLevel.Info ? log.Note : log.Fault)(line.Whole);
}

try
{
    using var server = asked.Server is null ? new OwnServer() : null;
    using var world = new World();
    using var window = new GameWindow(world, "Backgammon", new PreferenceStore(DataFolder.PathOf("window.json")));
    using (var icon = GameIcon.Paint()) window.ShowIcon(icon);
    using var door = LinkDoor.TryOpen(DataFolder.Path, window.OpenLink);
    world.Links.LaunchUrl = asked.Link;
    AudioOutput.Current.Open();
    GameProgram.Start(world, server?.AsAddress ?? OwnServer.Recognize(asked.Server!));
    // A screen at rest has no frames in which to notice it.
    server?.Address.ContinueWith(static _ => World.Wake(), TaskScheduler.Default);
    window.Run();
    return 0;
}
catch (NoDisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
