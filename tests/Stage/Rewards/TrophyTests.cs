/*
 * Checks the list of trophies against the translation keys, their painted faces, their names, how
 * live ones turn, and the text beside a won trophy. The tests share a stage with an offline
 * counter scene built on it in the constructor. Dispose leaves the error list alone, because the
 * test of names expects an error there.
 */
using System.Numerics;
using Engine;
using Game;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage.Rewards;

public sealed class TrophyTests : IDisposable
{
    private readonly Stage stage = new(GameProgram.StartAtTable);
    private readonly CounterScene scene;

    public TrophyTests() => scene = CounterScene.Offline(stage);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The translation keys are the measure: "TROPHY_NAME_RING_LOVE" must be listed as "ring_love",
    /// and a trophy listed without such a key fails as well. Cups take part in this comparison
    /// alone, while rings are also painted and compared.
    /// </summary>
    [Fact]
    public void Every_named_ring_and_cup_is_listed_and_has_an_emblem_of_its_own()
    {
        const string prefix = "TROPHY_NAME_";
        var trophies = scene.Get<TrophyRenderManager>();
        List<string> keys = [];
        Translator.Instance.GetKeyList(keys);
        var named = keys.Where(key => key.StartsWith(prefix + "RING_") || key.StartsWith(prefix + "ARENA_"))
            .Select(key => key[prefix.Length..]);
        Assert.Equal(named.Select(id => id.ToLowerInvariant()).Order(), trophies.GetAllTrophies().Order());

        var plain = trophies.Get("ring_of_tomorrow");
        Assert.Equal(TrophyRenderManager.DEFAULT_RING, plain.Id);
        // Each ring is painted as the default ring with nothing but its Id replaced, so a
        // difference in pixels must come from what is drawn for the Id. An id that fell back to
        // the default ring would give the same face as plain and fail the test.
        string[] faces =
            [.. named.Where(id => id.StartsWith("RING_")).Select(id => Pixels(plain with { Id = trophies.Get(id).Id })), Pixels(plain)];
        Assert.Distinct(faces);

        static string Pixels(Trophy trophy)
        {
            using var picture = new SKBitmap(48, 48);
            using var canvas = new SKCanvas(picture);
            canvas.Clear();
            trophy.Paint(canvas, new SKSize(48, 48), degrees: 0);
            // As text the pixels compare by content, where two byte arrays would be compared by
            // reference in a plain equality check.
            return Convert.ToBase64String(picture.Bytes);
        }
    }

    /// <summary>
    /// Null, an unknown id and an unknown metal give "?". A season that isn't a number gives -1 but
    /// keeps its metal, and upper case is read like lower case. The eight cases together must
    /// report exactly one error.
    /// </summary>
    [Fact]
    public void Names()
    {
        (string? Id, string Name)[] cases =
        [
            ("ring_love", "Ring of love"), ("ClubTrophy_2ndPlace", "Club trophy, place 2"), (null, "?"), ("ring_of_tomorrow", "?"),
            ("club_clash_season_12_platinum", "Platinum trophy, clash season 12"),
            ("CLUB_CLASH_SEASON_3_GOLD", "Gold trophy, clash season 3"),
            ("club_clash_season_x_gold", "Gold trophy, clash season -1"), ("club_clash_season_4_tin", "?"),
        ];
        Assert.Equal(cases.Select(each => each.Name), cases.Select(each => TrophyUtil.GetTrophyName(each.Id)));
        Assert.Single(stage.Errors);
    }

    /// <summary>
    /// After one second the trophy added last has turned about 40 degrees and the first not at all.
    /// Once the second is switched off, the first takes over, and a drag of 160 to the right turns
    /// it to about -90.
    /// </summary>
    [Fact]
    public void Only_the_last_live_trophy_turns_and_it_follows_the_pointer()
    {
        TrophyRenderUI first = Live(0), second = Live(400);
        stage.Run(1);
        Assert.Equal(0, first.Rotator.Angle);
        Assert.Equal(40, second.Rotator.Angle, tolerance: 2f);

        second.SceneObject.Active = false;
        stage.Drag(new Vector2(560, 360), new Vector2(720, 360));
        Assert.InRange(first.Rotator.Angle, -100, -80);

        // The trophy is set after the view has joined the scene, and the component is returned so
        // that its angle can be read.
        TrophyRenderUI Live(float x)
        {
            var view = new TrophyRenderUI();
            scene.Add<TrophyRenderUI>(new ScreenObject { Place = (At.Center, x, 0, 200, 200), Components = [view] });
            view.SetTrophyId("arena_cup_b");
            return view;
        }
    }

    /// <summary>
    /// A single win shows no number, and three show "x3", whatever the case of the id. For an
    /// unknown trophy the text stands in place of the number, even with a quantity of 3.
    /// </summary>
    [Theory]
    [InlineData("ring_love", 1, "")]
    [InlineData("RING_LOVE", 3, "x3")]
    [InlineData("ring_of_tomorrow", 3, "Mystery trophy")]
    public void A_list_says_how_often_a_trophy_was_won(string id, int quantity, string shown)
    {
        var (text, picture, button) = (new Label(), new TrophyRenderSingleFrameUI(), new Button());
        var item = scene.Add<TrophyPreviewButton>(new ScreenObject
        {
            Components = [picture, text, button, new TrophyPreviewButton { QuantityText = text, PreviewButton = button }],
        });
        item.SetTrophy(id, quantity);
        picture.SetTrophy(id);
        Assert.Equal(shown, text.Text);
    }
}
