namespace Externals.Tests;

public sealed class WorkerTests : LibraryTest
{
    [Fact]
    public void However_much_others_send_little_of_it_is_worked_on_at_a_time()
    {
        using var mayEnd = new ManualResetEventSlim();
        int running = 0, most = 0, answers = 0;
        for (int i = 0; i < 40; i++) Worker.Do("work", Work, _ => answers++);
        FramesUntil(() => Volatile.Read(ref running) >= 2);
        mayEnd.Set();
        FramesUntil(() => answers == 40);
        Assert.Equal(2, most);

        string Work()
        {
            int now = Interlocked.Increment(ref running);
            lock (mayEnd) most = Math.Max(most, now);
            mayEnd.Wait();
            Interlocked.Decrement(ref running);
            return "";
        }
    }
}
