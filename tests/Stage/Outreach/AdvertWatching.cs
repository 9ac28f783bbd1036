using Game;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What a player does with a rewarded advert that has just been asked for.</summary>
public static class AdvertWatching
{
    /// <summary>Until its video runs. The clip is written to the disk on another thread.</summary>
    public static ZuvoVideoAdDialog AwaitAdvert(this Stage stage)
    {
        stage.Await(() => stage.World.Find<ZuvoVideoAdDialog>() is { Player.IsPlaying: true });
        stage.Settle();
        return stage.World.Find<ZuvoVideoAdDialog>()!;
    }

    /// <summary>To its end, and until the reward is handed on.</summary>
    public static void WatchAdvert(this Stage stage)
    {
        var advert = stage.AwaitAdvert();
        advert.Player.Frame = advert.Player.FrameCount;
        stage.RunUntil(() => advert.IsOver, "end of the advert");
        stage.Tap("CloseAdvert");
    }

    public static void GiveUpAdvert(this Stage stage)
    {
        stage.AwaitAdvert();
        stage.Tap("CloseAdvert");
        stage.Tap(LocText.CLOSE_BUTTON);
    }
}
