using Game;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>The game's own server, in the same process.</summary>
/// <param name="server">Null when it hasn't started.</param>
internal sealed class Nearby(TestServer? server) : IServerNearby
{
    public string? Trouble { get; init; }

    public Task<string?> FindPlayer() => Task.FromResult(server?.Do((OwnPlayer own) => own.NewToken()));

    public void NotePlayer(string? token) => server?.Do<OwnPlayer>(own => own.Note(token));
}
