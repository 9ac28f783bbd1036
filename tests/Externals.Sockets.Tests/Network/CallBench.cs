/*
 * Sets up an RpcCallManager without a network, for tests of calls, answers and timeouts. Requests
 * end up in a RecordedLine, the test plays the server by passing bytes to Answer, and Heard
 * collects what the handlers got. Time passes only through Pass.
 */
using Engine;
using Zuvo.NetworkRpc;

[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Externals.Sockets.Tests;

/// <summary>A call manager in a world whose clock only the test moves, with a line that notes what is sent.</summary>
internal sealed class CallBench : IDisposable
{
    /// <summary>
    /// The ids differ in what the constructor registers: Ask has everything, AskAnother no name or
    /// deserializer, Tell only a name, News no place among the calls, Chat nothing.
    /// </summary>
    public const int Ask = 10;
    public const int AskAnother = 11;
    public const int Tell = 20;
    public const int News = 100;
    public const int Chat = 151;

    private const float Frame = 0.25f;
    private readonly SteppedClock clock = new();
    private readonly World world;

    public CallBench()
    {
        world = new World(clock);
        Manager = new RpcCallManager(defaultTimeoutSecs: 10);
        Manager.RegisterMessageName(Ask, "Service.Ask");
        Manager.RegisterMessageName(Tell, "Service.Tell");
        Manager.RegisterMessageName(News, "Service.News");
        Manager.RegisterRpcMessageId(Ask);
        Manager.RegisterRpcMessageId(AskAnother);
        Manager.RegisterMessageDeserializer(Ask, NetworkUtil.DeserializeThrift<Note>);
        Manager.RegisterMessageDeserializer(News, NetworkUtil.DeserializeThrift<Note>);
        Manager.SetWriter(Line);
    }

    public RpcCallManager Manager { get; }

    public RecordedLine Line { get; } = new();

    public LogRecorder Log { get; } = new();

    /// <summary>What the handlers of the calls made here were told, in order.</summary>
    public List<string> Heard { get; } = [];

    public RpcCall<Note> Call(string question = "?") => Manager.Call<Note>(Ask, new Note(question))
        .NotSettingTargetOnPurpose()
        .OnComplete(answer => Heard.Add(answer.Text ?? "nothing"))
        .OnFailed(() => Heard.Add("failed"));

    public void Pass(float seconds = Frame)
    {
        // Whole frames only, rounded up: 0.3 seconds become two frames of 0.25, and zero runs
        // none.
        for (; seconds > 0; seconds -= Frame)
        {
            clock.Advance(Frame);
            Manager.Update(Frame);
            world.Frame();
        }
    }

    public void Answer(short callId, string text) => Answer(callId, 1, NetworkUtil.SerializeThrift(new Note(text)));

    /// <summary>
    /// Puts the head before the content: two bytes of call id, one of call type. The other overload
    /// sends type 1 with a serialized note.
    /// </summary>
    public void Answer(short callId, byte callType, params byte[] rest) =>
        Manager.ProcessMessage(Ask, [.. BitConverter.GetBytes(callId), callType, .. rest]);

    public void Dispose()
    {
        Log.Dispose();
        world.Dispose();
    }
}

internal sealed class RecordedLine : IServiceWriter
{
    public bool CanWrite { get; set; } = true;

    public bool IsBroken { get; set; }

    public List<(int Id, byte[] Data)> Sent { get; } = [];

    /// <summary>The call ids of the requests sent so far.</summary>
    public IEnumerable<short> SentCallIds => Sent.Select(message => BitConverter.ToInt16(message.Data));

    public void Write(int id, byte[] data)
    {
        // Throws before recording, so a failed write never shows up in Sent.
        if (IsBroken) throw new IOException("broken line");
        Sent.Add((id, data));
    }
}
