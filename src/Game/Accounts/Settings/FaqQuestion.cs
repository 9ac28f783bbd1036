using Engine;
using Externals;

namespace Game;

/// <summary>A row of a list that unfolds its answer.</summary>
public sealed class FaqQuestion(GlazedButton question, FadeInOut answer) : Component
{
    private bool isVisible;

    public static ScreenObject Build(string questionText, string answerText)
    {
        var (question, answer) = (new GlazedButton { Text = questionText, Sign = Signs.Right, BeginsAtEdge = true }, new FadeInOut());
        var words = Notice.Text(answerText);
        words.Alignment = At.Left;
        return new ScreenObject("Question")
        {
            Components = [new ColumnLayout { Spacing = 8, ExpandWidth = true }, new FaqQuestion(question, answer)],
            Children =
            [
                new ScreenObject("Button") { Components = [question, new LayoutElement { PreferredHeight = 48 }] },
                new ScreenObject("Answer")
                {
                    Components = [new GroupAlpha(), answer, new ColumnLayout { Padding = new(52, 0, 16, 4), ExpandWidth = true }],
                    Children = [new ScreenObject("Words") { Components = [words] }],
                },
            ],
        };
    }

    public void ToggleAnswerDisplay()
    {
        isVisible = !isVisible;
        question.Sign = isVisible ? Signs.Down : Signs.Right;
        if (isVisible) answer.FadeIn(1);
        else answer.FadeOut(0.3f);
    }

    protected override void OnStarted() => question.Clicked += ToggleAnswerDisplay;
}
