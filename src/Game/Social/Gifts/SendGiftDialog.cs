using System.Globalization;
using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>A gift, its wrapping and a few words. The server is told for whom it is, and then it is bought like any product.</summary>
public sealed partial class SendGiftDialog : Component
{
    public const string Path = "UI/SendGiftDialog";

    private const int MaxMessageLength = 100;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly GiftSpriteList sprites = null!;
    private UserRep? recipient;

    private GiftPackagingItem? SelectedPackage => packages.FirstOrDefault(static package => package.Selected);

    private GiftItem? SelectedGift => gifts.FirstOrDefault(static gift => gift.Selected);

    private int MessageLength => new StringInfo(messageInput.Text).LengthInTextElements;

    public static void Open(DialogManager dialogs, UserRep recipient) =>
        dialogs.CreateDialog<SendGiftDialog>(Path)!.SetRecipient(recipient);

    public void SetRecipient(UserRep user) => recipientView.Show(recipient = user);

    protected override void OnStarted()
    {
        Analytics.Event("GiftSendDialog_Opened");
        sendButton.Clicked += Send;
        foreach (var package in packages) package.Button.Clicked += () => Select(package);
        foreach (var gift in gifts) gift.Button.Clicked += () => Select(gift);
        messageInput.CharacterLimit = MaxMessageLength;
        messageInput.TextChanged += _ => Refresh();
        Select(packages[0]);
        Select(gifts.FirstOrDefault(static gift => gift.SceneObject.Active));
    }

    private void Select(GiftPackagingItem chosen)
    {
        foreach (var package in packages) package.Selected = package == chosen;
        wrapping.Thing = sprites.Get(chosen.PackageType);
    }

    private void Select(GiftItem? chosen)
    {
        foreach (var gift in gifts) gift.Selected = gift == chosen;
        if (chosen is not null) priceTag.ProductId = chosen.ProductId;
        Refresh();
    }

    private void Refresh()
    {
        characterCounter.Text = $"{MessageLength}/{MaxMessageLength}";
        sendButton.Interactable = SelectedGift is not null && recipient is not null && MessageLength <= MaxMessageLength;
    }

    private void Send()
    {
        if (MonkeyTester.MonkeyTesterActive) return;
        string productId = SelectedGift!.ProductId;
        content.Interactable = false;
        mainServer.GiftPurchaseService
            .DeclareGift(
                new() { Message = messageInput.Text, PackageId = SelectedPackage!.PackageType, RecipientUserId = recipient!.UserId })
            .SetTarget(this)
            .OnComplete(_ =>
            {
                Analytics.Event("GiftDeclareSuccess");
                store.PurchaseProduct(productId, nameof(SendGiftDialog));
                content.Interactable = true;
            })
            .OnFailed(() =>
            {
                SocialToasts.Failed();
                content.Interactable = true;
            });
    }
}
