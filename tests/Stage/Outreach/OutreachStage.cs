using Engine;
using Externals;
using Game;

namespace Tests.Stage;

internal static class OutreachStage
{
    /// <summary>Starts the game anew with this as the player's own file of remote values.</summary>
    public static void RestartWith(this OnlineStage stage, string remoteValues)
    {
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), remoteValues);
        stage.RestartGame();
        stage.RunUntilMenu();
    }

    /// <summary>Until the new menu has begun what it has for the player.</summary>
    public static void ReenterMenu(this OnlineStage stage)
    {
        var former = stage.World.Scenes!.Current;
        stage.Get<SceneTransition>().Load("MainMenu");
        stage.RunUntil(
            () => stage.World.Scenes.Current != former && !stage.World.Scenes.IsLoading && !TransitionBase.IsFading(stage.World), "menu");
        stage.RunUntil(() => stage.Get<SequenceRunner>().CurrentTask is not BehaviourDelay, "end of the menu's opening");
        stage.Settle();
    }

    /// <summary>Until the advert panel has come to this page by itself.</summary>
    public static void TurnTo(this Stage stage, Component page)
    {
        var pager = page.SceneObject.GetComponentInParent<ZuvoHorizontalScrollSnap>()!;
        stage.RunUntil(() => pager.CurrentPage == page.Transform.SiblingIndex && !pager.IsGliding, "page", seconds: 60);
        stage.Settle();
    }

    public static T Await<T>(this Stage stage) where T : class
    {
        stage.RunUntil(() => stage.World.Find<T>() is not null, typeof(T).Name, seconds: 30);
        stage.Settle();
        return stage.World.Find<T>()!;
    }

    /// <summary>Until a clip is on the disk, which another thread writes.</summary>
    public static void AwaitClip(this OnlineStage stage) => stage.Await(stage.Get<ZuvoAdDataFetcher>().IsLoaded);
}
