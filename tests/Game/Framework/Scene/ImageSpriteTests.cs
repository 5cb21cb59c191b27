using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class ImageSpriteTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Image image = new SceneObject("Image") { Size = new Vector2(9, 9) }.Add<Image>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Images_take_the_size_and_kind_of_their_sprite()
    {
        var sprite = new Sprite { Width = 30, Height = 20 };
        image.Object.SetImageSprite(sprite, false, ImageKind.Sliced);
        Assert.Equal((sprite, new Vector2(9, 9), ImageKind.Sliced), (image.Sprite, image.Object.Size, image.Kind));
        image.SetImageSprite(sprite, isBar: true);
        Assert.Equal((new Vector2(30, 20), ImageKind.Filled), (image.Object.Size, image.Kind));
        image.SetImageSprite((Sprite?)null);
        Assert.Same(sprite, image.Sprite);
        new SceneObject("Bare").SetImageSprite(sprite);
    }

    [Fact]
    public void A_placeholder_stands_in_until_the_file_is_there()
    {
        ServerAddress.Current = "http://127.0.0.1:1";
        Designs.Current.Add<QVFile>(id => new QVFile { Id = id });
        var design = new SpriteDesign { ImageFileId = 4, Width = 30, Height = 20 };
        var placeholder =
            new PlaceholderSpriteSettings { placeholderSprite = new Sprite(), imageType = ImageKind.Tiled };

        var handler = image.LoadImageSprite(design, new SpriteSettings { shouldPersistSprite = true }, placeholder)!;
        Assert.Equal((placeholder.placeholderSprite, new Vector2(30, 20), ImageKind.Tiled),
            (image.Sprite, image.Object.Size, image.Kind));
        handler.Invoke("", 0, 4, false, 0, null, "no host");
        Assert.Same(placeholder.placeholderSprite, image.Sprite);
        handler.Invoke("", 100, 4, true, 0, null, "");
        Assert.Equal(ImageKind.Simple, image.Kind);
        Assert.True(design.ImageQvFile!.ShouldPersistTextureData);

        Assert.Null(image.LoadImageSprite(new SpriteDesign()));
    }

    [Fact]
    public void A_late_download_doesnt_replace_a_newer_picture()
    {
        ServerAddress.Current = "http://127.0.0.1:1";
        Designs.Current.Add<QVFile>(id => new QVFile { Id = id });
        var late = image.LoadImageSprite(new SpriteDesign { ImageFileId = 4 })!;
        var newer = new Sprite();
        image.SetImageSprite(newer);
        late.Invoke("", 100, 4, true, 0, null, "");
        Assert.Same(newer, image.Sprite);
    }

    [Fact]
    public void Stretched_sides_follow_the_parent()
    {
        var cell = new SceneObject("Cell") { Size = new Vector2(50, 40) };
        image.Object.SetParent(cell, false);
        image.Object.Fill();
        image.SetImageSprite(new Sprite { Width = 30, Height = 20 });
        Assert.Equal(new Vector2(50, 40), image.Object.Size);
    }
}
