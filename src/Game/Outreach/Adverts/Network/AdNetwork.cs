using Engine;
using Externals;

namespace Game;

/// <summary>Stands in for a phone's advert network. It plays our own clips, and nothing leaves the machine.</summary>
public sealed class AdNetwork(OwnAdPlayer player, ZuvoAdDataFetcher fetcher)
{
    private const int LoadSeconds = 10;

    public void Initialize(Action onDone) => Run.NextFrame(onDone);

    /// <summary>Answers in a later frame, with null when there is none.</summary>
    public void Load(ZuvoVideoAdDialog.AdType type, bool isPersonalized, Action<Ad?> onDone)
    {
        LogUtil.Log($"The network is asked for an advert: {type}{(isPersonalized ? "" : ", not personalised")}");
        Run.Routine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frame;
            for (int second = 0; second < LoadSeconds && !player.IsLoaded; second++)
            {
                fetcher.TryAgain();
                yield return Wait.Seconds(1);
            }
            onDone(player.IsLoaded ? new Ad(player, type) : null);
        }
    }

    /// <summary>Good for one showing.</summary>
    public sealed class Ad(OwnAdPlayer player, ZuvoVideoAdDialog.AdType type)
    {
        public bool CanShow { get; private set; } = true;

        /// <summary>The action is told whether it was watched to the end.</summary>
        public void Show(Action<bool> onClosed)
        {
            CanShow = false;
            player.Play(type, () => onClosed(true), () => onClosed(false));
        }
    }
}
