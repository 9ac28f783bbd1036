using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class EmoteSetGalleryTests
{
    [Fact]
    public void Every_collected_emote_has_a_face_and_a_sound_and_the_rare_ones_move()
    {
        Wings.Register();
        CollectableEmote[] emotes =
            [.. new CollectableList(CollectablesServiceConstants.EmotesCollectablesId).GetAllItems().Cast<CollectableEmote>().Where(static e => e.SetId > 0)];
        using var stage = new Stage(width: 1280, height: 720);
        var screen = new ScreenObject("Sheet") { Components = [new ScreenCanvas(), new PlasterWall()] };
        screen.Transform.SetParent(stage.World.Root.Transform, keepWorldPlace: false);
        foreach (var (index, emote) in emotes.Index())
        {
            var (x, y) = (10 + (index % 10 * 126), 10 + (index / 10 * 236));
            Show(new ScreenObject("Icon") { Box = (x, y, 116, 108), Components = [new ItemGraphic { Item = emote }] });
            if (emote.LoopedEmoteTemplate_Loaded is { } moving) Show(new ScreenObject("Moving") { Box = (x, y + 116, 116, 112), Children = [moving.Build()] });
            Assert.NotNull(emote.SingleUseSound_Loaded);
            Assert.DoesNotContain("_", emote.LocalizedName);
        }
        Assert.Equal(15, stage.World.FindAll<AnimatedEmoji>().Count());
        Assert.Equal(3, stage.World.FindAll<AnimatedEmoji>().Count(static emote => emote.Jump is not null));
        stage.Settle();
        stage.Save("gallery/collections/Emotes");
        // Each of them moves meanwhile.
        stage.Run(2.5);
        Assert.Empty(stage.Errors);

        void Show(ScreenObject part) => part.Transform.SetParent(screen.Transform, keepWorldPlace: false);
    }
}
