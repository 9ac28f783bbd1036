using DataMainServer.PersistentNotifications;

namespace LocalServer;

[DataFile("messages.json")]
public sealed record AdminMessageList(AdminMessage[] Messages) : IChecked
{
    public void Check(DataCheck check) => check.Distinct(Messages, message => message.Id, "the id");
}

public sealed record AdminMessage(string Id, string Text, NotificationAdminMessageType Type = NotificationAdminMessageType.Friendly);

/// <summary>What whoever runs the server has to say. Each player finds it once, at a sign-in.</summary>
public sealed class AdminMessages(AdminMessageList list, Shelf<AdminMessages.Delivered> delivered, Notifications notifications) : Feature
{
    public override void SigningIn(Account account)
    {
        foreach (var message in list.Messages.ExceptBy(delivered.Of(account.Id).Ids, message => message.Id))
        {
            var news = new NotificationAdminMessage { MessageType = message.Type, MessageText = message.Text };
            notifications.Leave(account.Id, PersistentNotificationType.AdminMessage, news);
            delivered.Change(account.Id, mine => mine.Ids.Add(message.Id));
        }
    }

    public sealed class Delivered
    {
        public HashSet<string> Ids { get; init; } = [];
    }
}
