using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Turns the <see cref="ScrollView"/> on its object into a row of pages, each as large as the view. Let go, the row glides to
/// one of them. <see cref="PagesLook"/> builds such a view, and the buttons and dots below it.
/// </summary>
public abstract partial class ZuvoScrollSnapBase : Component
{
    private const float Arrived = 0.1f;
    private static readonly TimeSpan BetweenSounds = TimeSpan.FromSeconds(0.15);

    private Vector2 panelDimensions;
    private float childSize;
    private int screens, currentPage, targetPage;
    private bool lerp, moveStarted, isFirstStep;
    private DateTime lastSwitchSoundPlayTime;

    /// <summary>Whenever the page changes, also for each that a glide passes; and again at every layout and every snap.</summary>
    public event Action<int>? OnPageChanged;

    /// <summary>A move begins. Once for each move, and a move that was cut short by a layout goes on into the next.</summary>
    public event Action? OnSelectionChangeStartEvent;

    /// <summary>A glide was sent to this page, or the player's hand brought it into view.</summary>
    public event Action<int>? OnSelectionPageChangedEvent;

    /// <summary>A glide has arrived. A jump never does.</summary>
    public event Action<int>? OnSelectionChangeEndEvent;

    public ScrollView ScrollRect => field ??= GetComponent<ScrollView>()!;

    public int StartingScreen { get; set; }

    /// <summary>From page to page, in widths of the view; 0 stands for 3.</summary>
    public float PageStep { get; set; } = 1;

    /// <summary>Added to every step.</summary>
    public float Spacing { get; set; }

    /// <summary>In each frame a glide covers this many times the frame's seconds of the way that is left.</summary>
    public float TransitionSpeed { get; set; } = 7.5f;

    public bool UseTimeScale { get; set; } = true;

    public PageDots? Pagination { get; set; }

    public Button? PrevButton { get; set; }

    public Button? NextButton { get; set; }

    public Label? CurrentPageText { get; set; }

    /// <summary>When given, only as many pages round the current one are active as fit into it.</summary>
    public RectTransform? MaskArea { get; set; }

    /// <summary>Pages count as this much as wide when they are fitted into the <see cref="MaskArea"/>.</summary>
    public float MaskBuffer { get; set; } = 1;

    public AudioUnit? PageChangeSound { get; set; } = Resources.Load<AudioUnit>(SoundResources.PageSound);

    /// <summary>Pages that merely pass are heard only from this speed up.</summary>
    public float MinVelocityRequiredForSwipeSound { get; set; } = 3000;

    /// <summary>Switched on again, it glides to the <see cref="StartingScreen"/>.</summary>
    public bool RestartOnEnable { get; set; }

    /// <summary>That glide begins at the page that was left, not at the first.</summary>
    public bool JumpOnEnable { get; set; }

    /// <summary>Follows the content while it moves.</summary>
    public int CurrentPage => currentPage;

    /// <summary>Where the row is or will be.</summary>
    public int Destination => lerp ? targetPage : currentPage;

    public bool IsGliding => lerp && IsActive;

    public int PageCount => Pages.Count();

    public IEnumerable<SceneObject> Pages => Content.SceneObject.Children.Where(IsPage);

    protected RectTransform Content => ScrollRect.Content;

    /// <summary>1 where the next page lies to the right, -1 where screens run from the right.</summary>
    private float Way { get; set; } = 1;

    /// <summary>How far the row has moved on from its first page.</summary>
    private float Travelled
    {
        get => -Way * Content.AnchoredPosition.X;
        set => Content.AnchoredPosition = new Vector2(-Way * value, 0);
    }

    private float Speed => MathF.Abs(ScrollRect.Velocity.X);

    private int NearestPage => childSize > 0 ? (int)MathF.Round(Travelled / childSize) : currentPage;

    public SceneObject? CurrentPageObject() => Pages.ElementAtOrDefault(currentPage);

    /// <summary>Nothing happens for a page that isn't there.</summary>
    public void GoToScreen(int screenIndex, bool instant = false)
    {
        if (screenIndex >= 0 && screenIndex < screens)
        {
            if (!lerp) StartScreenChange();
            GlideTo(screenIndex);
            OnSelectionPageChangedEvent?.Invoke(currentPage);
        }
        if (instant) UpdateLayout();
    }

    public void NextScreen() => Turn(1);

    public void PreviousScreen() => Turn(-1);

    public void ScrollToClosestElement() => SnapTo(NearestPage);

    /// <summary>For when the current page may have gone.</summary>
    public void ScrollToClosestClamped() => SnapTo(currentPage);

    /// <summary>Takes a page out of the row and out of the scene; null when there is no such page.</summary>
    public SceneObject? RemoveChild(int index)
    {
        if (Pages.ElementAtOrDefault(index) is not { } page) return null;
        page.Transform.SetParent(null, keepWorldPlace: false);
        PagesChanged();
        return page;
    }

    /// <summary>Lays the pages out anew and stands at the current one, at once.</summary>
    public void UpdateLayout()
    {
        currentPage = Destination;
        lerp = false;
        DistributePages();
        SetScrollContainerPosition();
    }

    /// <summary>Puts the pages side by side, and the row at its beginning.</summary>
    public void DistributePages()
    {
        (screens, panelDimensions, Way) = (0, Rect.Size, Reading.IsFromRight ? -1 : 1);
        childSize = (MathF.Truncate(panelDimensions.X) * (PageStep == 0 ? 3 : PageStep)) + Spacing;
        var side = Way > 0 ? At.Left : At.Right;
        foreach (var page in Pages) page.Rect.Place(side, Way * childSize * screens++, 0, panelDimensions.X, panelDimensions.Y);
        Content.Place(side, 0, 0, panelDimensions.X + (childSize * Math.Max(0, screens - 1)), panelDimensions.Y);
        UpdateVisible();
        UpdateElementsThatOnlyMakeSenseWhereThereIsMoreThanOnePage();
    }

    /// <summary>Puts the row at the current page.</summary>
    public void SetScrollContainerPosition()
    {
        ScrollRect.Velocity = Vector2.Zero;
        Travelled = screens > 1 ? childSize * currentPage : 0;
        OnCurrentScreenChange();
    }

    protected virtual bool IsPage(SceneObject child) => true;

    /// <summary>False where being active is what makes a child a page.</summary>
    protected virtual bool CanChangeChildrenActiveness => true;

    /// <summary>Pages were added or taken out.</summary>
    protected void PagesChanged()
    {
        DistributePages();
        int last = Math.Max(0, screens - 1);
        targetPage = Math.Min(targetPage, last);
        if (currentPage > last) SetCurrentPage(last);
        SetScrollContainerPosition();
    }

    protected override void OnCreated()
    {
        // The wheel turns whole pages.
        ScrollRect.ScrollSensitivity = 0;
        Connect(PrevButton, PreviousScreen);
        Connect(NextButton, NextScreen);
    }

    protected override void OnEnabled()
    {
        DistributePages();
        if (JumpOnEnable || !RestartOnEnable) SetScrollContainerPosition();
        GoToScreen(RestartOnEnable ? StartingScreen : Destination);
    }

    protected override void OnStarted()
    {
        lerp = false;
        currentPage = Math.Clamp(StartingScreen, 0, Math.Max(0, PageCount - 1));
        UpdateLayout();
    }

    protected override void OnUpdated()
    {
        if (Rect.Size != panelDimensions) UpdateLayout();
        FollowKeyboard();
        if (lerp) Glide();
        if (!lerp && IsAtRest && MathF.Abs(Travelled - (childSize * currentPage)) < Arrived) return;
        SetCurrentPage(NearestPage);
        // A held pointer may be at a scroll bar, or have caught the row in its flight.
        if (!lerp && Speed < SwipeVelocityThreshold && !World.Input.IsHeld(PointerButton.Left)) ScrollToClosestElement();
    }

    private bool IsAtRest => !IsDragged && Speed == 0;

    private void Turn(int by)
    {
        int page = Destination + by;
        if (page < 0 || page >= screens) return;
        GoToScreen(page);
        TryPlaySwitchSound();
    }

    private void SnapTo(int page)
    {
        if (screens == 0) return;
        int before = currentPage;
        GlideTo(Math.Clamp(page, 0, screens - 1));
        OnCurrentScreenChange();
        if (currentPage != before) TryPlaySwitchSound();
    }

    private void GlideTo(int page)
    {
        isFirstStep |= !lerp;
        (lerp, targetPage) = (true, page);
        World.Invalidate();
        SetCurrentPage(page);
    }

    private void Glide()
    {
        float seconds = UseTimeScale ? World.Time.Delta : World.Time.UnscaledDelta, target = childSize * targetPage;
        // The time until now was rest.
        if (isFirstStep) seconds = MathF.Min(seconds, 1 / 60f);
        isFirstStep = false;
        ScrollRect.Velocity = Vector2.Zero;
        Travelled = float.Lerp(Travelled, target, Math.Clamp(TransitionSpeed * seconds, 0, 1));
        if (MathF.Abs(target - Travelled) >= Arrived) return;
        Travelled = target;
        SetCurrentPage(targetPage);
        lerp = moveStarted = false;
        OnSelectionChangeEndEvent?.Invoke(currentPage);
    }

    private void StartScreenChange()
    {
        if (moveStarted) return;
        moveStarted = true;
        OnSelectionChangeStartEvent?.Invoke();
    }

    private void SetCurrentPage(int page)
    {
        if (page == currentPage || page < 0 || page >= Math.Max(1, screens)) return;
        if (Speed >= MinVelocityRequiredForSwipeSound) TryPlaySwitchSound();
        currentPage = page;
        UpdateVisible();
        if (!lerp) OnSelectionPageChangedEvent?.Invoke(page);
        OnCurrentScreenChange();
    }

    private void OnCurrentScreenChange()
    {
        // Dots and buttons show where a glide leads: following it, they would jump there, back, and there again.
        int shown = Destination;
        Pagination?.Pages = screens;
        Pagination?.Page = shown;
        PrevButton?.Interactable = shown > 0;
        NextButton?.Interactable = shown < screens - 1;
        CurrentPageText?.Text = $"{shown + 1}/{screens}";
        OnPageChanged?.Invoke(currentPage);
    }

    private void UpdateVisible()
    {
        if (MaskArea is null || !CanChangeChildrenActiveness || childSize <= 0) return;
        int reach = (int)MathF.Round(MaskArea.Width / (childSize * MaskBuffer), MidpointRounding.AwayFromZero) / 2;
        foreach (var (index, page) in Pages.Index()) page.Active = Math.Abs(index - currentPage) <= reach;
    }

    private void UpdateElementsThatOnlyMakeSenseWhereThereIsMoreThanOnePage()
    {
        ScrollRect.Enabled = screens > 1;
        foreach (var element in (Component?[])[PrevButton, NextButton, Pagination, CurrentPageText])
            element?.SceneObject.Active = screens > 1;
    }

    private void TryPlaySwitchSound()
    {
        var now = TimeGetter.UtcNow;
        if ((now - lastSwitchSoundPlayTime).Duration() < BetweenSounds) return;
        lastSwitchSoundPlayTime = now;
        PageChangeSound?.Play();
    }
}
