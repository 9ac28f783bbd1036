using DataMainServer.CollectablesService;
using Engine;
using Game;

namespace Tests.Stage;

public sealed class CollectableTests
{
    private const string Dice = CollectablesServiceConstants.DiceCollectablesId;

    [Theory]
    [InlineData(0, null, true, 0)]
    [InlineData(7, null, false, 4)]
    [InlineData(7, 3, false, 1)]
    [InlineData(7, 4, true, 0)]
    public void An_item_takes_four_cards_unless_everybody_has_it(int item, int? cards, bool isUnlocked, int missing)
    {
        var manager = Services().Resolve<ICollectableManager>(Dice);
        if (cards is { } count) manager.SetAuthInfo(State(Dice, new() { [item] = count, [8] = 0 }));
        Assert.Equal((isUnlocked, missing), (manager.IsUnlocked(item), manager.GetCardsToUnlock(item)));
        Assert.Equal(isUnlocked && item != 0, manager.IsAnyUnlocked);
        Assert.False(manager.OwnedCardCount.ContainsKey(8));
    }

    [Fact]
    public void Cards_of_other_collections_change_nothing()
    {
        var manager = Services().Resolve<ICollectableManager>(Dice);
        bool isTold = false;
        manager.OnOwnedCollectableInfoChange += () => isTold = true;
        manager.SetAuthInfo(State(CollectablesServiceConstants.BoardsCollectablesId, new() { [1] = 9 }));
        Assert.False(isTold);
        Assert.Empty(manager.OwnedCardCount);
    }

    [Fact]
    public void Unknown_dice_look_like_the_usual_ones_and_belong_to_nobody()
    {
        var services = Services();
        var list = services.Resolve<ICollectableList>(Dice);
        var unknown = Assert.IsType<Dice>(list.GetItemById(4711));
        Assert.Equal((-2, false, false, false), (unknown.Id, unknown.IsKnownToClient, unknown.IsUnlockedByDefault, unknown.CanDropFromGiftbox));
        Assert.Equal(Dice, unknown.CollectionId);
        Assert.False(list.ContainsItem(4711));
        Assert.True(list.ContainsItem(0));
        var views = services.Resolve<DiceViewProvider>();
        Assert.NotNull(views.GetTemplate(0));
        Assert.Same(views.GetTemplate(0), views.GetTemplate(4711));
    }

    [Fact]
    public void In_each_tier_the_dice_of_giftboxes_come_before_those_of_seasons()
    {
        var list = Services().Resolve<ICollectableList>(Dice);
        int[] mixed = [1, 185, 187, 7, 0];
        Assert.Equal([0, 7, 187, 185, 1], SetView.InOrder(mixed.Select(id => list.GetItemById(id))).Select(static item => item.Id));
    }

    private static Container Services()
    {
        Wings.Register();
        var services = new Container();
        services.BindInstance(new MainServerConnection());
        services.Bind<UserRepStorage>();
        CollectionsWing.BindCollections(services);
        services.Bind<DiceViewProvider>();
        return services;
    }

    private static CollectionUserState State(string collection, Dictionary<int, int> cards) =>
        new() { CollectionId = collection, UserState = new GetCollectionRes { OwnedPiecesByItemId = cards } };
}
