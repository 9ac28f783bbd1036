/*
 * Checks how the active dice are chosen, reset and rolled back, using the real collection and
 * charge services on a scripted server. The server's handler writes the dice it is told of into
 * chosen, so a test can compare what the player sees with what the server has heard. Whether
 * SignIn was called decides if such a call can get through.
 */
using DataMainServer.Charges;
using DataMainServer.CollectablesService;
using LocalServer;

namespace Game.Tests;

public sealed class ActiveDiceTests : ServerTest
{
    private const string Dice = CollectablesServiceConstants.DiceCollectablesId;
    private const int Usual = 0, Special = 7, ChangeActiveDice = 2601;

    private readonly List<int> chosen = [];
    private readonly DiceSelectableManager dice;

    public ActiveDiceTests()
    {
        Wings.Register();
        Project.Bind<UserRepStorage>();
        Project.BindInterfacesAndSelf<ChargesManager>();
        Project.BindInterfacesAndSelf<ActiveDiceResetter>();
        CollectionsWing.BindCollections(Project);
        Project.Start();
        dice = Project.Resolve<DiceSelectableManager>(Dice);
        // This handler is reached only when a request really arrives; an empty chosen therefore
        // proves that the server was told nothing.
        Server.Router.AddCall<ChangeActiveDiceReq, ChangeActiveDiceRes>(ChangeActiveDice, (_, request) =>
        {
            chosen.Add(request.Dice);
            return new();
        });
    }

    [Theory]
    [InlineData(Special, 0, 0, true)]
    [InlineData(Special, 3, 5, true)] // spent, though the server doesn't know yet
    [InlineData(Special, 1, 0, false)]
    [InlineData(Usual, 0, 0, false)]
    public void Who_has_no_charges_left_gets_the_usual_dice_back(int active, int balance, int unreported, bool isReset)
    {
        SignIn();
        // Charges spent but not yet reported count against the balance: 3 held and 5 unreported
        // leave nothing, so the special dice are taken off. With 1 held and 0 unreported they
        // stay.
        ZuvoPlayerPrefs.SetInt("UNREPORTED_CONSUMED_CHARGES_KEY_", unreported);
        dice.SetDiceAuthInfo(new ChargesAuthInfo { ActiveDiceId = active });
        Project.Resolve<ChargesManager>().SetInfo(new ChargesAuthInfo { CurrentChargeAmount = balance });
        Server.PushChargesIncreased(new ChargesIncreasedEvt { CurrentChargeAmount = balance });
        Frames(3);
        Assert.Equal(isReset ? Usual : active, dice.ActiveSelectableId);
        // A reset must also reach the server, while the usual dice at a balance of 0 cause no
        // call.
        Assert.Equal(isReset ? [Usual] : [], chosen);
    }

    [Fact]
    public void Dice_change_at_once_and_change_back_when_the_server_cannot_be_told()
    {
        var told = new List<string>();
        dice.OnActiveSelectableChange += (id, _) => told.Add($"{id}");
        // The dice aren't owned yet, so the failure callback runs and no change is told.
        dice.ChangeActiveSelectable(Special, onFail: () => told.Add("locked"));
        dice.SetAuthInfo(new CollectionUserState { CollectionId = Dice, UserState = new() { OwnedPiecesByItemId = new() { [Special] = 4 } } });
        dice.ChangeActiveSelectable(Special, () => told.Add("known"), () => told.Add("failed"));
        // Nobody has signed in, so the call fails after a while. The special dice were told first,
        // then the usual ones, then "failed"; "known" doesn't appear.
        Frames(110);
        Assert.Equal(["locked", $"{Special}", $"{Usual}", "failed"], told);
        Assert.Empty(chosen);
    }
}
