/*
 * Floods a real socket connection with alternating damaged and whole messages and checks that the
 * connection and each whole message survive. A test describes the messages as a lazy sequence,
 * Send opens a server that starts on them after the first word from the client, and CheckReports
 * runs frames until the log has one line for each. The log is where everything meets: Report
 * writes there, and so does whoever catches an unreadable message. Position matters, as even lines
 * belong to damaged messages and odd ones to whole.
 */
using System.Net.WebSockets;
using DataGameServer;
using Engine;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

/// <summary>
/// A server sends thousands of messages, each first damaged and then whole. Every damage ends in one report or, where it can't be
/// noticed, in a record; the whole message always arrives.
/// </summary>
public sealed class DamagedMessagesTests : IDisposable
{
    private const int Count = 10_000;
    private const string Whole = "whole";
    private const string Damaged = "damaged";

    private readonly ConnectionBench bench = new();
    /// <summary>
    /// The fixed seed repeats the same damages in each run, so a failure can be reproduced.
    /// </summary>
    private readonly Random random = new(20);

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Damaged_events_disturb_nothing()
    {
        bench.Manager.RegisterHandler(ConnectionBench.News, (_, data) => Report(NetworkUtil.DeserializeThrift<JoinGameRes>(data)));
        // The two leading bytes are -1, the id of News. Damage leaves them alone so that the
        // message still finds its handler.
        byte[] message = [0xFF, 0xFF, .. NetworkUtil.SerializeThrift(Table())];
        using var server = Send(Enumerable.Range(0, 2 * Count).Select(i => i % 2 == 0 ? Damage(message, untouched: 2) : message));
        bench.Manager.OneWay(ConnectionBench.Ask, new Note());
        CheckReports();
    }

    [Fact]
    public void Damaged_answers_disturb_nothing()
    {
        var record = NetworkUtil.SerializeThrift(Table());
        using var server = Send(Enumerable.Range(0, 2 * Count).Select(callId =>
        {
            // Ids go low byte first: call 300 becomes 0x2C, 0x01. The answers count from 0, so
            // they fit only if the manager numbers its calls the same way.
            byte[] message =
                [ConnectionBench.Ask, 0, (byte)callId, (byte)(callId >> 8), RpcCallManager.CALL_TYPE_RESPONSE_SUCCESS, .. record];
            return callId % 2 == 0 ? Damage(message, untouched: 5) : message;
        }));
        for (var i = 0; i < 2 * Count; i++)
        {
            // The empty OnFailed keeps a failed call from adding a second report to the one in the
            // log. The clock stands still, so no call times out.
            bench.Manager.Call<JoinGameRes>(ConnectionBench.Ask, new JoinGameReq())
                .NotSettingTargetOnPurpose()
                .OnComplete(Report)
                .OnFailed(() => { });
        }
        CheckReports();
    }

    /// <summary>
    /// Judges by two values only, one of them near the end of the record. Damage elsewhere may pass
    /// as whole, which does no harm since damaged messages may give either word.
    /// </summary>
    private static void Report(JoinGameRes table) =>
        EngineLog.Info(table is { Success: true, GameConfig.MaxDoubleValue: 64 } ? Whole : Damaged);

    /// <summary>A server that says all this after the first word from us.</summary>
    private SocketServer Send(IEnumerable<byte[]> messages)
    {
        var server = new SocketServer(async socket =>
        {
            await SocketServer.ReadMessage(socket, new byte[100]);
            foreach (var message in messages) await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, default);
            await SocketServer.Listen(socket);
        });
        bench.Open(server);
        return server;
    }

    private void CheckReports()
    {
        var reports = new List<string>();
        bench.RunUntil(() =>
        {
            // Who logs an exception with words of its own writes two lines.
            reports.AddRange(bench.Log.Take().Where(line => !line.Contains(" - EXCEPTION: ")));
            return reports.Count >= 2 * Count;
        });
        // A missing or surplus report would shift the later ones between even and odd, and so show
        // up here too.
        var unheard = reports.Where((report, i) => i % 2 == 1 && report != Whole);
        Assert.Equal([], unheard.Take(3));
        // RunUntil gives up silently after a minute, so this is what notices missing reports.
        Assert.Equal(2 * Count, reports.Count);
        Assert.True(bench.Connection.IsConnected);
    }

    private byte[] Damage(byte[] message, int untouched)
    {
        // The bytes before untouched survive, except when the message is cut short: that may leave
        // as few as two. A replaced byte may by chance get its old value, and the message is then
        // whole.
        var place = random.Next(untouched, message.Length);
        var (before, after) = (message[..place], message[(place + 1)..]);
        return random.Next(5) switch
        {
            0 => message[..random.Next(2, message.Length)],
            1 => [.. before, (byte)random.Next(256), .. after],
            2 => [.. before, 0xFF, 0xFF, 0xFF, 0xFF, 0x07, .. after],
            3 => [.. before, .. Enumerable.Repeat((byte)0x1C, 5000)],
            _ => [.. before, .. Enumerable.Repeat((byte)0x19, 5000)],
        };
    }

    /// <summary>
    /// Nests records, lists and a map so that damage can strike many kinds of content. Report looks
    /// for Success and the 64, so change them together.
    /// </summary>
    private static JoinGameRes Table() => new()
    {
        Success = true,
        GameState = new GameState
        {
            GameId = "2b0f",
            BoardSeat0 = new BoardStatePerSeat { BoardCheckers = new() { [0] = 2, [11] = 5, [16] = 3, [18] = 5 } },
            ActivePlayer = new ActivePlayerState { DiceRoll = [3, 4], RemainingSoftTimeout = 20.5 },
            WinState = new GameWinState { GameWonEvt = new GameWonEvt { PerSeatData = [new() { CoinEarnings = 5000 }, new()] } },
        },
        GameConfig = new GameConfigData { MaxDoubleValue = 64 },
    };
}
