/*
 * Records both events of UserRepStorage in one list, so that the test checks their order as well
 * as their number.
 */
using DataMainServer;

namespace Game.Tests;

public sealed class UserRepStorageTests : LibraryTest
{
    [Fact]
    public void Changes_of_the_player_are_told_once_each()
    {
        var storage = new UserRepStorage();
        var news = new List<string>();
        storage.OnUserRepChanged += () => news.Add("player");
        storage.OnUserDataChanged += () => news.Add($"{storage.UserRepData!.Name} {storage.UserRepData.AvatarData ?? "-"} {storage.UserRepData.PictureURL ?? "-"}");
        // Without a player there is no name to change, so this throws and adds no news.
        Assert.Throws<InvalidOperationException>(() => storage.SaveNewName("Ada"));
        storage.SetUserRepData(new UserRep { UserId = "1", Name = "Ada" });
        storage.SwitchToPictureUrl("res://cat");
        storage.SaveNewAvatar("2");
        storage.SaveNewName("Ben");
        // Setting the player raises only the first event. Choosing an avatar clears the picture
        // URL, hence "Ada 2 -".
        Assert.Equal(["player", "Ada - res://cat", "Ada 2 -", "Ben 2 -"], news);
    }
}
