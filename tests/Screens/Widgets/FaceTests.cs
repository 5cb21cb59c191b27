/*
 * Checks that a Face decides by what it shows, a user or a chat message, whether the ribbon's
 * picture is active.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class FaceTests : ListFixture
{
    /// <summary>Ribbon 454 shows nothing, except in chats.</summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(454, false, true)]
    [InlineData(12, true, true)]
    public void A_ribbon_is_worn_where_it_counts(int ribbon, bool isWornInLists, bool isWornInChats)
    {
        // Every id but 0 has a design, so ribbon 454 is hidden in lists by a rule and not because
        // its design is missing.
        Designs.Current.Add(static id => id == 0 ? null : new SpriteDesign { SpriteId = id });
        var face = new Face { picture = Picture(), ribbon = Picture() };
        canvas.Add(face);
        face.Show(new QVUser { IconSpriteId = 5, RibbonSpriteId = ribbon });
        Assert.Equal(isWornInLists, face.ribbon!.Object.Active);
        face.Show(new QVMessage { UserSpriteId = 5, RibbonSpriteId = ribbon });
        Assert.Equal(isWornInChats, face.ribbon.Object.Active);

        Image Picture() => new SceneObject("picture", canvas).Add<Image>();
    }
}
