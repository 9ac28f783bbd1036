using System.Text;
using Engine;

namespace Externals;

/// <summary>A text that is not edited in its place: a click opens a small window for it, as a phone would open its keyboard.</summary>
public sealed class ZuvoEmojiTouchScreenInputField : Button
{
    private FakeTouchScreenKeyboard? fakeKeyboard;

    /// <summary>With the text as it is now, also after a cancel.</summary>
    public event Action<string>? EditEnded;

    public event Action? NumCharExceeded;

    public required ZuvoEmojiText TextComponent { get; init; }

    /// <summary>Seen while the text is empty.</summary>
    public Graphic? Placeholder { get; init; }

    /// <summary>In UTF-16 units; 0 for none.</summary>
    public int CharacterLimit { get; init; }

    public bool AllowRichStyleTag { get; init; }

    public bool ExcludeEmojiCharacters { get; init; }

    public char EmojiReplaceChar { get; init; } = '?';

    public string Text
    {
        get => TextComponent.RawText;
        set
        {
            TextComponent.Text = value;
            Placeholder?.Enabled = value.Length == 0;
        }
    }

    public void ActivateInputField()
    {
        if (!IsUsable || MonkeyTester.MonkeyTesterActive) return;
        if (fakeKeyboard is not null) fakeKeyboard.Text = Text;
        else fakeKeyboard = FakeTouchScreenKeyboard.Create(Text, SceneObject.GetComponentInParent<ScreenCanvas>()!.Transform);
    }

    /// <summary>Takes what was typed, unless the edit was cancelled.</summary>
    public void DeactivateInputField()
    {
        if (fakeKeyboard is not { } keyboard) return;
        fakeKeyboard = null;
        if (!keyboard.IsDestroyed) keyboard.SceneObject.Destroy();
        if (!IsUsable) return;
        if (!keyboard.WasCanceled) Text = ReplaceEmoji(CheckRichStyleTags(ClampText(keyboard.Text)));
        EditEnded?.Invoke(Text);
    }

    // The text would keep the clicks for its links.
    protected override void OnCreated() => TextComponent.GetComponent<Label>()!.TakesPointer = false;

    protected override void OnClicked() => ActivateInputField();

    protected override void OnLateUpdated()
    {
        if (fakeKeyboard is { Done: true }) DeactivateInputField();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        DeactivateInputField();
    }

    private string ClampText(string text)
    {
        if (CharacterLimit <= 0 || text.Length <= CharacterLimit) return text;
        NumCharExceeded?.Invoke();
        return text[..(char.IsHighSurrogate(text[CharacterLimit - 1]) ? CharacterLimit - 1 : CharacterLimit)];
    }

    private string CheckRichStyleTags(string text) => AllowRichStyleTag ? text : ZuvoEmojiText.RemoveRichTextStyleTags(text);

    private string ReplaceEmoji(string text)
    {
        if (!ExcludeEmojiCharacters) return text;
        var kept = new StringBuilder();
        ZuvoEmojiText.UpdateEmojiReplacements(text, (piece, isEmoji) => kept.Append(isEmoji ? $"{EmojiReplaceChar}" : piece));
        return kept.ToString();
    }
}
