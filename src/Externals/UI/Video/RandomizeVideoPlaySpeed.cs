using Engine;

namespace Externals;

/// <summary>Gives each round of a looping video a pace of its own.</summary>
public sealed class RandomizeVideoPlaySpeed : Component
{
    public IReadOnlyList<float> SpeedOptions { get; init; } = [1, 1.2f, 1.4f, 1.8f];

    protected override void OnCreated()
    {
        var player = GetComponent<VideoPlayer>()!;
        player.LoopPointReached += Choose;
        Choose();

        void Choose() => player.PlaybackSpeed = SpeedOptions[SharedRandom.Range(0, SpeedOptions.Count)];
    }
}
