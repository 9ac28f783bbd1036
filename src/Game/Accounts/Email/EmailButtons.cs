/*
 * Opens email dialogs from buttons that show themselves only when they are of use. EmailButton
 * connects the click and follows EmailLoginInfoForAuthRepStorage, while its subclasses decide in
 * Open which dialog comes up. Each update of the storage runs Refresh, so linking an address hides
 * or keeps the button at once.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Stands beside a button of the menu that matters to a player without an address.</summary>
public abstract class EmailButton : Component
{
    [Inject] private readonly MainMenuUI? mainMenu = null;
    [Inject] private readonly EmailLoginInfoForAuthRepStorage storage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public bool DisableObjectAfterLoggedInWithEmail { get; init; } = true;

    protected abstract void Open(DialogManager dialogs, EmailLoginInfoForAuthRepStorage email);

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked += () => Open(dialogManager, storage);
        storage.OnUpdate += Refresh;
        Refresh();
    }

    /// <summary>
    /// The storage would otherwise go on calling Refresh on a destroyed button. Hiding alone
    /// doesn't unsubscribe, so a hidden button can come back.
    /// </summary>
    protected override void OnDestroyed() => storage.OnUpdate -= Refresh;

    /// <summary>
    /// Without a main menu the button stays hidden. With one, it shows while an address can be
    /// linked; after linking, it shows only if DisableObjectAfterLoggedInWithEmail is false.
    /// </summary>
    private void Refresh() => SceneObject.Active = mainMenu is not null && (storage.CanLink || (storage.IsLinked && !DisableObjectAfterLoggedInWithEmail));
}

public sealed class OpenEmailSignInDialog : EmailButton
{
    protected override void Open(DialogManager dialogs, EmailLoginInfoForAuthRepStorage email)
    {
        // The other branch is reached only by a button that stays visible after linking.
        if (!email.IsLinked) dialogs.CreateDialog<DialogFadeTo>(EmailSignInDialog.Path)!.SetFadeOutTransform(Rect);
        else
        {
            InGameNotificationManagerSingleton.DisplayNotification(
                Translator.T(LocKey.YOU_RE_ALREADY_LOGGEDIN_WITH_X_NOTIFICATION, email.Info!.LinkedEmail));
        }
    }
}

public sealed class OpenSaveYourProgressDialog : EmailButton
{
    /// <summary>For the menu's row of offers.</summary>
    public static ScreenObject Build() => new("SaveProgressButton")
    {
        Components =
        [
            new OfferButton { Picture = new ThingGraphic { Thing = Things.Key }, Caption = { Text = LocText.LOGIN_BUTTON } },
            new EmailInsteadOFFacebookElement(isEmailVariant: true), new OpenSaveYourProgressDialog(),
        ],
    };

    protected override void Open(DialogManager dialogs, EmailLoginInfoForAuthRepStorage email) =>
        dialogs.CreateDialog(SaveYourProgressPromoDialog.Path);
}
