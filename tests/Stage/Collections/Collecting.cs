using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>Steps that the journeys through collections and pickers share.</summary>
public static class Collecting
{
    public const string DiceId = "Dice", BoardsId = "Boards", FramesId = "AvatarFrames", EmotesId = "Emotes";

    public static void GiveItems(this TestServer server, string userId, string collectionId, params int[] itemIds) =>
        server.Do<Collectables>(collectables => collectables.Give(userId, itemIds.Select(id => new ItemCards(collectionId, id)), default));

    /// <summary>As the server has it.</summary>
    public static bool Owns(this OnlineStage stage, string collectionId, int itemId) =>
        stage.Server.Get<Collectables>().Owns(stage.UserId, collectionId, itemId);

    public static ISelectableManager Selectable(this OnlineStage stage, string collectionId) =>
        stage.Services.Resolve<ISelectableManager>(collectionId);

    public static void PutOn(this OnlineStage stage, string collectionId, int itemId)
    {
        stage.Selectable(collectionId).ChangeActiveSelectable(itemId);
        stage.Exchange();
    }

    /// <summary>Takes the last of the items that a choice offers.</summary>
    public static Collectable ChooseItem(this OnlineStage stage)
    {
        stage.RunUntil(() => stage.World.Find<ItemChoice>() is not null && stage.Get<DialogManager>().ForemostDialog!.CurrentState == DialogState.SHOWN, "choice");
        var tile = stage.World.Find<ItemChoice>()!.SceneObject.GetComponentsInChildren<CollectableMenuItem>().Last();
        tile.SceneObject.Name = "Chosen";
        stage.Tap("Chosen");
        stage.Tap("TakeChosen");
        return tile.CurrentSelectable!;
    }
}
