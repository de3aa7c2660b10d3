using Engine;
using TestKit;
using Xunit;

namespace ClientTests.Resources;

/// <summary>Tests of the pictures that each contain many sprites.</summary>
public sealed class SheetTests : GameTest
{
    [Fact]
    public void Sheets_can_be_split_for_weak_graphics_cards_without_cutting_sprites()
    {
        const int maxTextureSize = 4096;
        Assets.AddSource(new FolderSource(GameData.Folder));
        var sheets = Directory.GetFiles(GameData.Folder, "*.sheet", SearchOption.AllDirectories);
        Assert.NotEmpty(sheets);
        Assert.All(sheets, sheet =>
        {
            var sprites = Assets.Sprites(Path.ChangeExtension(Path.GetRelativePath(GameData.Folder, sheet), null));
            var picture = sprites[0].Texture;
            var pieces = (picture.Height + maxTextureSize - 1) / maxTextureSize;
            Assert.True(picture.Width <= maxTextureSize && picture.Height % pieces == 0);
            // Weaker graphics cards get the sheet in pieces of equal height, so no sprite may cross the border between
            // two pieces.
            Assert.All(sprites, sprite =>
                Assert.Equal(
                    (int)(sprite.Area.Y * pieces / picture.Height),
                    (int)((sprite.Area.Y + sprite.Area.Height - 1) * pieces / picture.Height)
                )
            );
        });
    }
}
