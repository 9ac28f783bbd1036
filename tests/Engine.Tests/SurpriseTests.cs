/*
 * Plays short scenes on a screen of buttons where something appears, vanishes or moves, and checks
 * which button, if any, a later click or Enter reaches. Buttons made by Thing add their names to
 * one shared list; reading Pressed returns that list and empties it, so a check tells of the input
 * since the last read. The waits, in seconds, are the heart of each test: a click that is
 * swallowed soon after a change counts a little later. Interrupt, Answer and the focus events
 * alter how a change is judged.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>What comes, goes or moves by itself under the player's hand takes no press that was meant for something else.</summary>
public sealed class SurpriseTests : IDisposable
{
    private readonly List<string> pressed = [];
    private readonly TestScreen screen;

    public SurpriseTests()
    {
        // Join and the dialog's Accept share one place, so a click at (150, 125) goes to whichever
        // is on top; (350, 125) is Play. FindExpected reads the field when it is called, so that
        // must not happen before the constructor has set it.
        screen = new TestScreen(
            Thing("Ground", (0, 0, 1280, 720)), Thing("Join", (100, 100, 100, 50)), Thing("Play", (300, 100, 100, 50)),
            new ScreenObject("List")
            {
                Box = (100, 150, 100, 200), Components = [new Mask()], Children = [Thing("Row", (0, 0, 100, 50))],
            },
            new ScreenObject("Dialog")
            {
                Active = false, Fill = new(0), Components = [new FocusScope { FindExpected = () => screen!.Root.Find("Dialog/Accept") }],
                Children = [Thing("Accept", (100, 100, 100, 50))],
            });
        screen.Wait(2);
    }

    /// <summary>
    /// A row holds the message for a failure, the change, and who gets a click 0.1 seconds after it
    /// and another 0.6 seconds later; an empty string means nobody. Join in both places marks a
    /// change that may cost no press. Where Join is used again, the inner assignment runs first, so
    /// it goes off and on at once and counts as new. The hidden row moves to the pointer, but there
    /// the mask of List cuts it off.
    /// </summary>
    public static TheoryData<string, Action<SurpriseTests>, string, string> Changes => new()
    {
        { "nothing changes", static _ => { }, "Join", "Join" },
        { "a dialog comes", static test => test["Dialog"].Active = true, "", "Accept" },
        { "what was aimed at goes", static test => test["Join"].Active = false, "", "Ground" },
        { "it fades away", static test => test["Join"].AddComponent(new GroupAlpha { Alpha = 0 }), "", "Ground" },
        { "another one takes its place", static test => (test["Join"].Rect.AnchoredPosition, test["Play"].Rect.AnchoredPosition) =
            (test["Play"].Rect.AnchoredPosition, test["Join"].Rect.AnchoredPosition), "", "Play" },
        { "it is used again for another one", static test => test["Join"].Active = !(test["Join"].Active = false), "", "Join" },
        { "it breathes", static test => test["Join"].Rect.LocalScale = new Vector3(1.05f), "Join", "Join" },
        { "the ground beneath it breathes", static test => test["Ground"].Rect.LocalScale = new Vector3(1.05f), "Join", "Join" },
        { "something goes elsewhere", static test => test["Play"].Active = false, "Join", "Join" },
        { "a hidden row moves behind it", static test => test["List/Row"].Rect.AnchoredPosition += new Vector2(0, 50), "Join", "Join" },
    };

    /// <summary>
    /// Takes a path from the root, such as "Dialog/Accept"; a wrong one gives null and fails where
    /// it is used.
    /// </summary>
    private SceneObject this[string name] => screen.Root.Find(name)!;

    private string Pressed
    {
        get
        {
            string all = string.Join(", ", pressed);
            pressed.Clear();
            return all;
        }
    }

    public void Dispose() => screen.Dispose();

    [Theory, MemberData(nameof(Changes))]
    public void A_press_is_for_what_the_player_saw(string why, Action<SurpriseTests> change, string atOnce, string later)
    {
        change(this);
        screen.Wait(0.1);
        screen.Click(150, 125);
        Assert.True(atOnce == Pressed, why);
        screen.Wait(0.6);
        screen.Click(150, 125);
        Assert.True(later == Pressed, why);
    }

    [Theory, MemberData(nameof(Changes))]
    public void Who_comes_back_from_another_window_presses_what_he_saw_when_he_went(
        string why, Action<SurpriseTests> change, string atOnce, string later)
    {
        screen.Do(new InputEvent(InputKind.FocusLost));
        change(this);
        // Five seconds would be ample on a screen in view, but time away doesn't count. The shared
        // test therefore gets an empty change and the same expectations, as if the change came
        // with the return.
        screen.Wait(5);
        screen.Do(new InputEvent(InputKind.FocusGained));
        A_press_is_for_what_the_player_saw(why, static _ => { }, atOnce, later);
    }

    /// <summary>A window system may tell of the press before it tells of the focus that it brings.</summary>
    [Fact]
    public void Neither_the_press_that_brings_the_focus_nor_Enter_is_for_what_has_come_meanwhile()
    {
        foreach (var press in (Action[])[() => screen.Click(150, 125), () => screen.Hit(Key.Enter)])
        {
            screen.Do(new InputEvent(InputKind.FocusLost));
            this["Dialog"].Active = true;
            screen.Wait(5);
            press();
            screen.Do(new InputEvent(InputKind.FocusGained));
            Assert.Equal("", Pressed);
            screen.Wait(0.6);
            press();
            Assert.Equal("Accept", Pressed);
            this["Dialog"].Active = false;
            screen.Wait(2);
        }
    }

    [Fact]
    public void What_came_and_went_while_he_was_at_another_window_stays_not_in_memory()
    {
        screen.Do(new InputEvent(InputKind.FocusLost));
        var cards = Enumerable.Range(0, 20).Select(_ => ComeAndGo()).ToList();
        ComeAndGo();
        screen.Wait(2);
        GC.Collect();
        // A few cards may still be remembered; what fails is a number that grows with the cards
        // shown.
        Assert.InRange(cards.Count(card => card.IsAlive), 0, 3);

        // A method of its own keeps the card out of the test's locals, which might hold it through
        // the collection; the reference it returns is weak.
        WeakReference ComeAndGo()
        {
            var card = screen.Test.Put(new ScreenObject("Card")
            {
                Components = [new ScreenCanvas { Depth = 1 }, new FocusScope { IsOffer = true }], Children = [Thing("Ready", (100, 100, 100, 50))],
            });
            screen.Wait(2);
            card.Destroy();
            screen.Wait(2);
            return new WeakReference(card);
        }
    }

    [Theory]
    [InlineData(0.1), InlineData(0.9)]
    public void Who_has_opened_a_thing_himself_may_be_as_quick_as_he_likes(double secondsOfLine)
    {
        screen.Click(350, 125);
        screen.Wait(secondsOfLine);
        this["Dialog"].Active = true;
        // This click follows the opening without any wait and still counts: the dialog comes after
        // the player's own click on Play, and nothing has called Interrupt.
        screen.Click(150, 125);
        this["Dialog"].Active = false;
        screen.Click(350, 125);
        Assert.Equal("Play, Accept, Play", Pressed);
    }

    [Theory]
    [InlineData(true, "Accept, Join"), InlineData(false, "Accept")]
    public void What_goes_at_last_because_he_pressed_it_keeps_no_press_from_what_he_sees_beneath(bool isAnswer, string expected)
    {
        this["Dialog"].Active = true;
        screen.Wait(1);
        screen.Click(150, 125);
        // What he has collected flies to its counter first.
        screen.Wait(1.5);
        // His click is 1.5 seconds old by now. Answer ties the closing to it, so Join gets the
        // click 0.1 seconds later; without it the closing is a surprise and that click is
        // swallowed.
        if (isAnswer) screen.Input.Answer();
        this["Dialog"].Active = false;
        screen.Wait(0.1);
        screen.Click(150, 125);
        Assert.Equal(expected, Pressed);
    }

    [Fact]
    public void The_second_press_of_a_double_click_is_for_nothing_that_the_first_has_brought()
    {
        this["Join"].GetComponent<Button>()!.Clicked += () => this["Join"].Active = false;
        screen.Click(150, 125);
        screen.Wait(0.1);
        // Though the change is his own doing, a click on the same spot 0.1 seconds later is
        // swallowed; the one 0.3 seconds after that reaches Ground.
        screen.Click(150, 125);
        Assert.Equal("Join", Pressed);
        screen.Wait(0.3);
        screen.Click(150, 125);
        Assert.Equal("Ground", Pressed);
    }

    [Fact]
    public void What_others_send_takes_no_press_from_who_clicks_all_the_time()
    {
        screen.Click(350, 125);
        screen.Wait(0.2);
        // Without this call the dialog would pass for the result of the click on Play just before,
        // and the next click would count at once.
        screen.Input.Interrupt();
        this["Dialog"].Active = true;
        screen.Click(150, 125);
        Assert.Equal("Play", Pressed);
        screen.Wait(0.9);
        screen.Click(150, 125);
        Assert.Equal("Accept", Pressed);
    }

    [Fact]
    public void A_dialog_that_others_open_takes_no_press_from_a_hand_that_clicks_on_and_on()
    {
        screen.Click(350, 125);
        screen.Wait(0.4);
        screen.Input.Interrupt();
        this["Dialog"].Active = true;
        // Accept starts 100 higher, so the first click misses it, and then it moves under the
        // pointer.
        this["Dialog/Accept"].Rect.AnchoredPosition += new Vector2(0, 100);
        screen.Wait(0.05);
        screen.Click(150, 125);
        // It slides in.
        this["Dialog/Accept"].Rect.AnchoredPosition -= new Vector2(0, 100);
        screen.Wait(0.5);
        screen.Click(150, 125);
        screen.Hit(Key.Enter);
        // Play is in the list from the first click, so the check asks only that Accept is missing.
        Assert.DoesNotContain("Accept", Pressed);
        screen.Wait(0.9);
        screen.Click(150, 125);
        Assert.Equal("Accept", Pressed);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_press_on_a_card_that_others_take_away_is_for_nothing_beneath_it(bool isOffer)
    {
        var card = screen.Test.Put(new ScreenObject("Card")
        {
            Components = [new ScreenCanvas { Depth = 1 }, new FocusScope { IsOffer = isOffer }],
            Children = [Thing("Ready", (100, 100, 100, 50))],
        });
        screen.Wait(2);
        screen.Click(350, 125);
        screen.Input.Interrupt();
        card.Active = false;
        screen.Wait(0.6);
        screen.Click(150, 125);
        // Whoever tries again at once hasn't seen it yet.
        screen.Wait(0.6);
        screen.Click(150, 125);
        Assert.DoesNotContain("Join", Pressed);
        // The clicks 0.6 and 1.2 seconds after the card went were both kept from Join; it takes
        // this longer pause without a click before Join gets one.
        screen.Wait(1.4);
        screen.Click(150, 125);
        Assert.Equal("Join", Pressed);
    }

    /// <summary>"Collect" lay exactly beneath it in a narrow window, and who was about to press that sat in a game for 200,000.</summary>
    [Fact]
    public void A_card_that_slides_upon_a_button_takes_no_press_from_a_hand_that_has_long_rested_there()
    {
        var card = screen.Test.Put(new ScreenObject("Card")
        {
            Components = [new ScreenCanvas { Depth = 1 }, new FocusScope { IsOffer = true }], Children = [Thing("Ready", (400, 100, 100, 50))],
        });
        for (int i = 0; i < 3; i++)
        {
            screen.Wait(0.1);
            // Three steps take Ready from x 400 to 100, under the pointer. At the first click the
            // card is 0.8 seconds old, but has lain there for only 0.5.
            card.Find("Ready")!.Rect.AnchoredPosition -= new Vector2(100, 0);
        }
        screen.Wait(0.5);
        screen.Click(150, 125);
        Assert.Equal("", Pressed);
        screen.Wait(0.9);
        screen.Click(150, 125);
        Assert.Equal("Ready", Pressed);
    }

    [Fact]
    public void What_changes_behind_a_dialog_keeps_no_press_from_it()
    {
        this["Dialog"].Active = true;
        screen.Wait(2);
        // Join lies at the pointer too, but the dialog covers it, so its going changes nothing
        // that the click could be aimed at.
        this["Join"].Active = false;
        screen.Wait(0.1);
        screen.Click(150, 125);
        Assert.Equal("Accept", Pressed);
    }

    [Fact]
    public void Who_answers_what_others_have_opened_may_go_on_there_at_once()
    {
        // A press lowers Accept by 60, from 100–150 to 160–210, which is why the second click aims
        // at 185. It counts after 0.1 seconds because the player's own press moved the button.
        this["Dialog/Accept"].GetComponent<Button>()!.Clicked += () => this["Dialog/Accept"].Rect.AnchoredPosition -= new Vector2(0, 60);
        this["Dialog"].Active = true;
        screen.Wait(0.5);
        screen.Click(150, 125);
        screen.Wait(0.1);
        screen.Click(150, 185);
        Assert.Equal("Accept, Accept", Pressed);
    }

    [Fact]
    public void Enter_ends_the_text_that_it_was_meant_to_end()
    {
        screen.Hit(Key.H);
        this["Dialog"].Active = true;
        screen.Wait(1);
        screen.Hit(Key.I);
        for (int tries = 0; tries < 3; tries++)
        {
            // Typing had begun before the dialog came, so three Enters a second apart are
            // swallowed; the one that counts comes four seconds after the last of them.
            screen.Hit(Key.Enter);
            screen.Wait(1);
        }
        Assert.Equal("", Pressed);
        screen.Wait(3);
        screen.Hit(Key.Enter);
        Assert.Equal("Accept", Pressed);

        // What was pressed before has the keys again, and starts no game when the invitation goes that was to be accepted.
        this["Dialog"].Active = false;
        this["Play"].GetComponent<Button>()!.Select();
        screen.Wait(2);
        this["Dialog"].Active = true;
        screen.Wait(2);
        this["Dialog"].Active = false;
        screen.Hit(Key.Enter);
        Assert.Equal("", Pressed);
        screen.Wait(0.4);
        screen.Hit(Key.Enter);
        Assert.Equal("Play", Pressed);
    }

    private ScreenObject Thing(string name, (float, float, float, float) box)
    {
        var button = new Button();
        // As the first handler it notes the name before any that a test adds, such as one that
        // hides the button.
        button.Clicked += () => pressed.Add(name);
        return new ScreenObject(name) { Box = box, Components = [TestScreen.Face(), button] };
    }
}
