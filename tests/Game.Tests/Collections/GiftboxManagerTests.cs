/*
 * Gives GiftboxManager a number of tickets for two box types, lets it claim them all, and counts
 * the calls that reach the server.
 */
using DataMainServer.Giftboxes;

namespace Game.Tests;

public sealed class GiftboxManagerTests : ServerTest
{
    private const int OpenBox = 2702;

    [Theory]
    [InlineData(3, 2, 5)]
    [InlineData(0, 1, 1)]
    public void All_boxes_are_opened_unseen(int small, int large, int opened)
    {
        int calls = 0;
        Project.Bind<UserRepStorage>();
        Project.Bind<TicketCache>();
        Project.BindInterfacesAndSelf<GiftboxManager>();
        Project.Start();
        // The answer is empty, so opening must go on without any contents to show.
        Server.Router.AddCall<OpenBoxReq, OpenBoxRes>(OpenBox, (_, _) =>
        {
            calls++;
            return new();
        });
        SignIn();
        var giftboxes = Project.Resolve<GiftboxManager>();
        giftboxes.SetGiftboxInfo(new() { GiftboxTicketInfo = new() { BoxTypeToTicketCount = new() { [(GiftboxType)1] = small, [(GiftboxType)2] = large } } });
        giftboxes.ClaimAll();
        Frames(5);
        // One call is made for each ticket: 3 and 2 make 5, and a type with 0 tickets adds none.
        Assert.Equal(opened, calls);
    }
}
