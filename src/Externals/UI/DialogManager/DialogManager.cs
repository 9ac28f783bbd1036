using Engine;

namespace Externals;

/// <summary>
/// Opens the dialogs of a scene, each from the template at its path, and keeps them as a stack: the back key closes the
/// foremost. A dialog may be prepared first and shown later; in between none of its callbacks has run.
/// </summary>
public sealed class DialogManager : ZuvoBehaviour, IKeyInputHandler
{
    private const int BackKeyPriority = 10;

    private readonly List<IDialog> activeDialogs = [];
    [Inject] private Container container = null!;
    [Inject] private KeyInputHandler keyInputHandler = null!;
    private bool fullscreenDialogShown;

    /// <summary>A dialog covers the whole screen from now on.</summary>
    public event Action? FullscreenDialogShown;

    /// <summary>The last of them begins to leave.</summary>
    public event Action? FullscreenDialogHiding;

    public event Action<IDialog>? OnDialogAdded;

    public event Action<IDialog>? OnDialogRemoved;

    /// <summary>False keeps the back key from all dialogs.</summary>
    public bool EscCloseDialogs { get; set; } = true;

    /// <summary>From the first opened to the foremost. A copy: change it freely.</summary>
    public List<IDialog> ActiveDialogs => [.. activeDialogs];

    public IDialog? ForemostDialog => activeDialogs.LastOrDefault();

    public int CreatedDialogCount => activeDialogs.Count;

    /// <summary>Shown or on their way in.</summary>
    public int VisibleDialogCount => Count(DialogState.SHOWN, DialogState.FADING_IN);

    public int ShownDialogCount => Count(DialogState.SHOWN, DialogState.SHOWN);

    /// <summary>Hidden or on their way out.</summary>
    public int HiddenDialogCount => Count(DialogState.HIDDEN, DialogState.FADING_OUT);

    public IDialog PreCreateDialog(string resourcePath) => PreCreateDialog(Resources.Load<Template>(resourcePath)
        ?? throw new ArgumentException($"There is no dialog \"{resourcePath}\".", nameof(resourcePath)));

    public IDialog PreCreateDialog(Template template)
    {
        var tree = template.Build();
        var dialog = tree.GetComponent<IDialog>()
            ?? throw new ArgumentException($"{tree.Name} has no {nameof(IDialog)} on its root.", nameof(template));
        tree.GetOrAddComponent<ScreenCanvas>();
        tree.GetOrAddComponent<FocusScope>()!.FindExpected = () => dialog.CurrentState == DialogState.SHOWN ? FindNextStep(tree) : null;
        tree.Active = false;
        tree.Transform.SetParent((container.Home ?? SceneObject).Transform, keepWorldPlace: false);
        return dialog;
    }

    /// <summary>Wakes a prepared dialog, whose parts can have the dialog itself injected.</summary>
    public IDialog CreateDialogFromPrecreated(IDialog dialog, bool fadeIn = true)
    {
        var services = dialog.Services = new Container(container, dialog.SceneObject);
        services.BindInstance(dialog);
        if (dialog is DialogSimple simple) services.BindInstance(simple);
        if (dialog is DialogSimpleFade fading) services.BindInstance(fading);
        services.InjectTree(dialog.SceneObject);
        dialog.SceneObject.Active = true;
        if (fadeIn) dialog.FadeIn();
        return dialog;
    }

    public IDialog CreateDialog(string resourcePath, bool fadeIn = true) =>
        CreateDialogFromPrecreated(PreCreateDialog(resourcePath), fadeIn);

    /// <summary>The same, for who wants a certain component of the dialog.</summary>
    public T? CreateDialog<T>(string resourcePath, bool fadeIn = true) where T : class =>
        CreateDialogFromPrecreated<T>(PreCreateDialog(resourcePath), fadeIn);

    /// <inheritdoc cref="CreateDialog{T}"/>
    public T? CreateDialogFromPrecreated<T>(IDialog dialog, bool fadeIn = true) where T : class =>
        CreateDialogFromPrecreated(dialog, fadeIn).SceneObject.GetComponentInChildren<T>(includeInactive: true);

    /// <summary>Null when the dialog is of another kind.</summary>
    public DialogSimple? CreateDialogSimple(IDialog dialog, bool fadeIn = true) =>
        CreateDialogFromPrecreated(dialog, fadeIn) as DialogSimple;

    /// <summary>The foremost dialog whose root has such a component.</summary>
    public T? GetDialog<T>() where T : class
    {
        for (int i = activeDialogs.Count - 1; i >= 0; i--)
        {
            if (activeDialogs[i].GetComponent<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>Called by the dialog itself, when it starts.</summary>
    public void AddActiveDialog(IDialog dialog)
    {
        if (activeDialogs.Contains(dialog))
        {
            EngineLog.Info("Trying to add already registered dialog to DialogManager.");
            return;
        }
        activeDialogs.Add(dialog);
        if (dialog.FullscreenDialog) FollowFullscreenDialog(dialog);
        OnDialogAdded?.Invoke(dialog);
    }

    /// <summary>Called by the dialog itself, when it is destroyed.</summary>
    public void RemoveActiveDialog(IDialog dialog)
    {
        int place = activeDialogs.IndexOf(dialog);
        if (place < 0)
        {
            EngineLog.Warning("Trying to remove already removed dialog from DialogManager.");
            return;
        }
        activeDialogs.RemoveAt(place);
        foreach (var above in activeDialogs.Skip(place).Where(static above => above.Exists()))
            above.SceneObject.GetComponentInChildren<Backdrop>()?.Forget(dialog);
        OnDialogRemoved?.Invoke(dialog);
    }

    /// <summary>A foremost dialog that stays open leaves the key to others, but never to the dialogs beneath it.</summary>
    public bool KeyDown(Key key)
    {
        if (key != Key.Escape || !EscCloseDialogs || ForemostDialog is not { ShouldEscapeClose: true } dialog) return false;
        dialog.CloseDialog();
        return true;
    }

    protected override void OnStarted() => keyInputHandler.AddListener(BackKeyPriority, this);

    protected override void OnDestroyed() => keyInputHandler.RemoveListener(this);

    private void FollowFullscreenDialog(IDialog dialog)
    {
        dialog.OnFadeInComplete += Shown;
        dialog.OnFadingOut += Hiding;

        void Shown()
        {
            dialog.OnFadeInComplete -= Shown;
            if (fullscreenDialogShown) return;
            fullscreenDialogShown = true;
            FullscreenDialogShown?.Invoke();
        }

        void Hiding()
        {
            dialog.OnFadingOut -= Hiding;
            if (activeDialogs.Exists(other => other != dialog && other is { FullscreenDialog: true, CurrentState: DialogState.SHOWN })) return;
            fullscreenDialogShown = false;
            FullscreenDialogHiding?.Invoke();
        }
    }

    /// <summary>A dialog's yellow button, if there is just one.</summary>
    private static SceneObject? FindNextStep(SceneObject dialog)
    {
        var steps = dialog.GetComponentsInChildren<GlazedButton>()
            .Where(static button => button is { Kind: ButtonKind.Lemon, IsWaiting: false, IsUsable: true }).Take(2).ToList();
        return steps is [var next] ? next.SceneObject : null;
    }

    private int Count(DialogState one, DialogState other)
    {
        int count = 0;
        foreach (var dialog in activeDialogs)
        {
            if (dialog.CurrentState == one || dialog.CurrentState == other) count++;
        }
        return count;
    }
}
