using Externals;
using Game;

namespace Tests.Stage;

public sealed class TrackingPromptTests
{
    [Fact]
    public void The_launch_asks_only_when_it_is_told_to_and_the_system_can()
    {
        using var stage = new OnlineStage(level: 12);
        try
        {
            foreach (var (isWanted, canAsk, requests) in new[] { ("false", true, 0), ("true", false, 0), ("true", true, 1) })
            {
                FirebaseRemoteConfigOverrideStorage.SetOverride("RequestATTInstantlyUponAppLaunch", isWanted);
                var system = new AskingSystem { CanRequestPermission = canAsk };
                // A new prompt and a new counter for each case, so no request is carried over.
                new AppTrackingTransparencyAppLaunchPrompt(system, stage.Get<FirebaseInitializer>()).Initialize();
                stage.Settle();
                Assert.Equal(requests, system.Requests);
            }
        }
        finally
        {
            FirebaseRemoteConfigOverrideStorage.ClearAllOverrides();
        }
    }

    private sealed class AskingSystem : IAppTrackingTransparency
    {
        /// <summary>
        /// The empty accessors satisfy the interface without keeping any handler.
        /// </summary>
        public event Action? OnPermissionChanged { add { } remove { } }

        public bool IsTrackingAllowed => false;

        public bool CanRequestPermission { get; init; }

        public int Requests { get; private set; }

        public void RequestPermission() => Requests++;
    }
}
