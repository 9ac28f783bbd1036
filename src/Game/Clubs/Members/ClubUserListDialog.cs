/*
 * Carries what the club's lists of people share: the window, the veiled server call and the
 * rebuilding of rows. A subclass calls Build once for the screen, then sends its calls through Ask
 * and hands the users it receives to Show. Show makes a row for each user and gives it to the
 * subclass's Fill. Expect sorts the statuses of answers, running the next step on success.
 */
using DataMainServer;
using Engine;
using Externals;
using NetworkClient.MainServer;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>A list of people with whom the club has business. A call that fails closes it.</summary>
public abstract class ClubUserListDialog : Component
{
    private const float Width = 860;

    private readonly ScrollList list = new();
    private readonly FadeInOut cover = new();
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// Set by Build, so Build has to run before the first Show.
    /// </summary>
    private SceneObject empty = null!;
    /// <summary>
    /// The ids of the last Show, from the top. Null until then, so the first filling interrupts no
    /// touch.
    /// </summary>
    private List<string?>? shownIds;

    [Inject] protected DialogManager Dialogs { get; private set; } = null!;

    protected IServiceClubService Service => mainServer.ClubService;

    protected ScreenObject Build(string name, string title, Thing thing, string whileEmpty) =>
        DialogScreen.Around(new DialogSimple(), new ScreenObject(name)
        {
            Place = (At.Center, 0, 0, Width, 560),
            Components =
            [
                new DialogFrame { Title = title, Thing = thing }, this, new GrowsWithList(list, whileEmpty: 340),
                TallDialog.Width(TallSheet.Width, Width),
            ],
            Children =
            [
                new ScreenObject("People")
                {
                    Fill = new(32, 100, 28, 28),
                    Children =
                    [
                        new ScreenObject("List") { Fill = new(0), Components = [list] },
                        empty = ClubLook.Empty(Emblems.Door, whileEmpty),
                        ClubLook.Cover(cover),
                    ],
                },
            ],
        });

    protected abstract void Fill(ClubUserRow row, UserRep user);

    /// <param name="users">From the top.</param>
    /// <param name="answered">Whom the player has just accepted or removed: he expects that row to go, but no other.</param>
    protected void Show(IEnumerable<UserRep?>? users, UserRep? answered = null)
    {
        // A missing list counts as an empty one, and null entries are dropped.
        var shown = users?.OfType<UserRep>().ToList() ?? [];
        var ids = shown.ConvertAll(static user => user.UserId);
        // With a, b, c shown and b answered, a and c are expected. An answer of a, c, d starts
        // with these, so a touch under way goes on; a, d, c would put another row under the
        // finger, and the touch is interrupted.
        shownIds?.Remove(answered?.UserId);
        // New rows come at the end, and move none.
        if (shownIds is { } expected && !expected.SequenceEqual(ids.Take(expected.Count))) World.Input.Interrupt(list.SceneObject);
        shownIds = ids;
        list.Content.SceneObject.DestroyChildren();
        empty.Active = shown.Count == 0;
        foreach (var user in shown) Fill(container.Create(ClubUserRow.Template, list.Content), user);
    }

    /// <summary>The list is veiled until the answer is there.</summary>
    protected void Ask<TAnswer>(string what, RpcCall<TAnswer> call, Action<TAnswer> then, Action? onFailed = null)
        where TAnswer : class, WireRecords.TBase, new()
    {
        cover.FadeIn();
        call.SetTarget(this)
            .OnComplete(answer =>
            {
                // The veil is lifted before the next step runs, since that step may Ask again. The
                // other way round, this FadeOut would undo the FadeIn of the new call.
                cover.FadeOut();
                then(answer);
            })
            .OnFailed(() =>
            {
                cover.FadeOut();
                LogUtil.LogError($"{what} failed");
                (onFailed ?? dialog.CloseDialog)();
            });
    }

    /// <summary>Any status but success closes the dialog.</summary>
    protected void Expect<TStatus>(string what, TStatus status, Action then) where TStatus : struct, Enum
    {
        if (ClubHelpers.Succeeded(what, status)) then();
        else dialog.CloseDialog();
    }
}
