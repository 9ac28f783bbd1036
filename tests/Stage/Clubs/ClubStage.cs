using DataMainServer.ClubService;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What the journeys through clubs do again and again.</summary>
public static class ClubStage
{
    public static Action<TestServer, TestPlayer> MemberOf(string club) => (server, me) => server.Admit(server.ClubNamed(club), me.Id);

    public static string Loud(string text) => Translator.LocalizedToUpper(text);

    /// <summary>As the server has it.</summary>
    public static ClubMemberRank? RankOf(this OnlineStage stage, string userId) =>
        stage.Server.Get<LocalServer.Clubs>().MemberOf(userId)?.Rank;

    /// <summary>Toasts take turns, so this may take a while.</summary>
    public static void AwaitWords(this Stage stage, string text) =>
        stage.RunUntil(() => stage.World.FindAll<Engine.Label>().Any(label => label.Text == text), text, seconds: 20);

    /// <summary>Waits for such a dialog, collects what it holds, and waits until it has gone.</summary>
    public static void Claim<TDialog>(this Stage stage) where TDialog : Engine.Component
    {
        var dialog = stage.Await<TDialog>();
        stage.World.Input.Tap(
            dialog.SceneObject.GetComponentsInChildren<Engine.Label>().First(label => label.Text == LocText.CLAIM_BUTTON).SceneObject);
        stage.RunUntil(() => dialog.IsDestroyed, "the claim's end", seconds: 30);
    }

    public static void AwaitQuietMenu(this OnlineStage stage)
    {
        stage.RunUntil(() => stage.Get<SequenceRunner>().IsEmpty, "the end of the menu's steps");
        stage.Frames(2);
    }

    /// <summary>Taps a part of the row of this name.</summary>
    public static void TapIn(this Stage stage, string row, string part)
    {
        var found = stage.World.FindAll<Engine.Transform>().Where(thing => thing.Name == row).Last().SceneObject
            .GetComponentsInChildren<Engine.Transform>().First(thing => thing.Name == part);
        stage.World.Input.Tap(found.SceneObject);
        stage.Settle();
    }

    public static void Write(this Stage stage, string field, string text)
    {
        stage.Tap(field);
        stage.World.FindAll<TextBox>().Last(box => box.Name == field).SelectAll();
        stage.Type(text);
    }

    /// <summary>Without the toasts that would cover it.</summary>
    public static void SaveClubPicture(this Stage stage, string name)
    {
        InGameNotificationManagerSingleton.HideAllNotifications();
        stage.Settle();
        stage.Save($"gallery/clubs/{name}");
    }
}
