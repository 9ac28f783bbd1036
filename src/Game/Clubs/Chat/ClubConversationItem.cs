using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>The club's row at the top of the conversations. It takes no room while the player has no club.</summary>
public sealed partial class ClubConversationItem : Component
{
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly LastReadClubMessage lastRead = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    public delegate void OnClickDelegate(ClubConversationItem item);

    public event OnClickDelegate? OnItemClick;

    public bool IsCurrentConversation { get; private set; }

    public bool HasClub => model.SelfClubInfo is not null;

    public void MarkAsCurrent(bool isCurrent) => IsCurrentConversation = currentGround.SceneObject.Active = isCurrent;

    protected override void OnCreated() => button.Clicked += () => OnItemClick?.Invoke(this);

    protected override void OnEnabled()
    {
        model.OnClubChanged += MoveOthers;
        model.OnChatMessagePreviewChanged += Show;
        mainServer.OnAuthenticated += OnAuthenticated;
        lastRead.OnChange += Show;
        Show();
    }

    protected override void OnDisabled()
    {
        model.OnClubChanged -= MoveOthers;
        model.OnChatMessagePreviewChanged -= Show;
        mainServer.OnAuthenticated -= OnAuthenticated;
        lastRead.OnChange -= Show;
    }

    /// <summary>This row comes and goes with the player's membership, which others can end, and the conversations below it move.</summary>
    private void MoveOthers() => World.Input.Interrupt(SceneObject.Parent!);

    /// <summary>The model doesn't tell of a last message that came with the sign-in.</summary>
    private void OnAuthenticated(bool success) => Show();

    private void Show()
    {
        button.SceneObject.Active = model.SelfClubInfo is not null;
        preview.Text = model.SelfClubInfo?.LastChatMessage is { } last
            ? last.MessageData.GetPreview(last.UserRep?.Name)
            : LocText.CONVERSATION_PREVIEW_PLACEHOLDER;
        ShowUnread(!lastRead.DidReadLast);
    }
}
