using DataMainServer.PersistentNotifications;

namespace LocalServer;

[DataFile("messages.json")]
public sealed record AdminMessageList(AdminMessage[] Messages) : IChecked
{
    public void Check(DataCheck check) => check.Distinct(Messages, message => message.Id, "the id");
}

/// <param name="Translations">By language; the others get <paramref name="Text"/>.</param>
public sealed record AdminMessage(
    string Id, string Text, NotificationAdminMessageType Type = NotificationAdminMessageType.Friendly,
    Dictionary<string, string>? Translations = null);

/// <summary>What whoever runs the server has to say. Each player finds it once, at a sign-in.</summary>
public sealed class AdminMessages(AdminMessageList list, Shelf<AdminMessages.Delivered> delivered, Notifications notifications) : Feature
{
    public override void SigningIn(Account account)
    {
        foreach (var message in list.Messages.ExceptBy(delivered.Of(account.Id).Ids, message => message.Id))
        {
            string text = message.Translations?.GetValueOrDefault(account.Language) ?? message.Text;
            var news = new NotificationAdminMessage { MessageType = message.Type, MessageText = text };
            notifications.Leave(account.Id, PersistentNotificationType.AdminMessage, news);
            delivered.Change(account.Id, mine => mine.Ids.Add(message.Id));
        }
    }

    [StoredAs("AdminMessages.Delivered")]
    public sealed class Delivered
    {
        public HashSet<string> Ids { get; init; } = [];
    }
}
