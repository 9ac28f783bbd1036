/*
 * Weighs NetworkUtil's reading and writing of a record against the peer library's, in time and in
 * bytes. Measure fills two records; the generic Compare turns each into bytes and a peer twin, and
 * the other Compare makes a time figure and a memory figure of each pair of actions. The twin is
 * read from our own bytes, so both sides handle the same content.
 */
extern alias peer;
using DataGameServer;
using DataMainServer.Auth;
using peer::WireRecords.Peer;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Bench;

/// <summary>Records against the ordinary Thrift library: the whole login snapshot, and one checker's move.</summary>
internal sealed class WireMeasurement : IMeasurement
{
    public string Name => "wire";

    public IEnumerable<Figure> Measure() =>
        [.. Compare(new RecordFiller(1).Fill(new AuthenticateRes())), .. Compare(new RecordFiller(1).Fill(new CheckerMovedEvt()))];

    private static IEnumerable<Figure> Compare<T>(T record) where T : class, TBase, new()
    {
        var data = NetworkUtil.SerializeThrift(record);
        var twin = PeerRecords.Read(PeerRecords.TwinOf(typeof(T)), data);
        var name = $"{typeof(T).Name} ({data.Length} bytes)";
        return [
            .. Compare($"write {name}", () => NetworkUtil.SerializeThrift(record), () => PeerRecords.Write(twin), hasMemoryGoal: true),
            .. Compare($"read {name}", () => NetworkUtil.DeserializeThrift<T>(data), () => PeerRecords.Read(twin.GetType(), data), hasMemoryGoal: false),
        ];
    }

    private static IEnumerable<Figure> Compare(string name, Func<object> ours, Func<object> peers, bool hasMemoryGoal)
    {
        var (ourCost, peerCost) = (Cost.Of(() => ours()), Cost.Of(() => peers()));
        // Above 1 ours is faster: 1,000 ns for the peer and 200 for ours give 5, which just
        // passes.
        var speed = peerCost.Nanoseconds / ourCost.Nanoseconds;
        yield return new Figure($"{name}, time", $"{ourCost.Nanoseconds:N0} ns, {speed:N1} times as fast", "5 times as fast", speed >= 5);

        // Most of what reading takes is the record that it returns, whoever makes it; the rest is the price of making it.
        var (ourWaste, peerWaste) = (ourCost.Bytes - Cost.KeptBytes(ours), peerCost.Bytes - Cost.KeptBytes(peers));
        // The goal counts all bytes, not just the waste: 200 of 1,000 pass, 201 fail. Reading has
        // no goal and always passes.
        yield return new Figure(
            $"{name}, memory",
            $"{ourCost.Bytes:N0} of {peerCost.Bytes:N0} bytes; beside the result {ourWaste:N0} of {peerWaste:N0}",
            hasMemoryGoal ? "20 %" : "none",
            !hasMemoryGoal || ourCost.Bytes <= 0.2 * peerCost.Bytes);
    }
}
